using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>Panels over each other: parchment, night, and a question.</summary>
public sealed class Dialogs : Exhibit {
    public override void Build() => Template.FromText("""
        <Canvas name="Canvas">
          <Image picture="UIBack/Wood" stretch="all"/>
          <Use template="Ui/PanelNight" y="300" w="600" h="480">
            <Inside node="title"><Inside node="label" value="Moon shrine"/></Inside>
            <Node stretch="x" anchor="top" pivot="top" y="-90" left="36" right="36" h="230">
              <has><GridLayout cell="118 118" spacing="16 16" align="UpperCenter"/></has>
              <Use template="Ui/Item" picture="UIFrame/Quality4"><Inside node="icon" picture="UIIcon/Crown"/><Inside node="label" value="x2"/></Use>
              <Use template="Ui/Item" picture="UIFrame/Quality3"><Inside node="icon" picture="UIIcon/Key"/><Inside node="label" value="x15"/></Use>
              <Use template="Ui/Item" picture="UIFrame/Quality2"><Inside node="icon" picture="UIIcon/Diamond"/><Inside node="label" value="120"/></Use>
              <Use template="Ui/Item" picture="UIFrame/Quality5"><Inside node="icon" picture="UIIcon/Heart"/><Use template="Ui/Badge"/></Use>
              <Image picture="UIFrame/Slot"/>
              <Image picture="UIFrame/Slot"><Image picture="UIIcon/Lock" w="60" h="60"/></Image>
            </Node>
            <Use template="Ui/ButtonGreen" anchor="bottom" y="72" w="260" text="Take all"/>
          </Use>
          <Use template="Ui/Dialog">
            <Inside node="sheet" y="-260">
              <Inside node="title"><Inside node="label" value="Leave the wood?"/></Inside>
              <Inside node="words" value="What you found so far is yours. The lantern goes out, and this run ends here."/>
              <Inside node="no" text="Stay"/>
              <Inside node="yes" text="Leave"/>
            </Inside>
          </Use>
        </Canvas>
        """, "Dialogs").Make();
}
