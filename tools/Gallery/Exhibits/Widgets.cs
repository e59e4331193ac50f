using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>Every widget of the kit on one screen, in English and in Chinese.</summary>
public sealed class Widgets : Exhibit {
    public override IEnumerable<string> Subjects => ["english", "chinese"];

    private static readonly Dictionary<string, string> chinese = new() {
        ["Widgets"] = "界面组件",
        ["Start"] = "开始",
        ["Sell"] = "出售",
        ["Tasks"] = "任务",
        ["Claim"] = "领取",
        ["Night"] = "夜晚",
        ["Later"] = "以后再说",
        ["Music"] = "音乐",
        ["Off"] = "关闭",
        ["Your name"] = "请输入名字",
        ["Health"] = "生命",
        ["Attack"] = "攻击",
    };

    public override void Build() {
        Text.Translate = words => Subject == "chinese" ? chinese.GetValueOrDefault(words, words) : words;
        Template.FromText("""
            <Canvas name="Canvas">
              <Image color="#22406A" stretch="all"/>
              <Use template="Ui/Panel" y="-10" w="660" h="1180">
                <Inside node="title"><Inside node="label" key="Widgets"/></Inside>
                <Node name="buttons" stretch="x" left="30" right="30" anchor="top" pivot="top" y="-72" h="300">
                  <has><GridLayout cell="190 84" spacing="14 12" align="UpperCenter"/></has>
                  <Use template="Ui/ButtonGold"><Inside node="label" key="Start"/></Use>
                  <Use template="Ui/ButtonRed"><Inside node="label" key="Sell"/></Use>
                  <Use template="Ui/ButtonBlue"><Inside node="label" key="Tasks"/><Use template="Ui/Badge"/></Use>
                  <Use template="Ui/ButtonGreen"><Inside node="label" key="Claim"/></Use>
                  <Use template="Ui/ButtonNight"><Inside node="label" key="Night"/></Use>
                  <Use template="Ui/ButtonPaper"><Inside node="label" key="Later"/></Use>
                </Node>
                <Node name="set" stretch="x" left="36" right="36" anchor="top" pivot="top" y="-276" h="64">
                  <has><HorizontalLayout spacing="18" align="MiddleLeft"/></has>
                  <Text w="90" h="50" size="28" key="Music"/>
                  <Use template="Ui/CheckBox" on="true"/>
                </Node>
                <Node name="bars" stretch="x" left="36" right="36" anchor="top" pivot="top" y="-354" h="30">
                  <has><HorizontalLayout spacing="14" share="true"/></has>
                  <Use template="Ui/Bar" value="0.8" ><Inside node="label" value="80%"/></Use>
                  <Use template="Ui/Bar" value="0.45"><Inside node="fill" picture="UIFrame/BarRed"/></Use>
                  <Use template="Ui/Bar" value="0.1"><Inside node="fill" picture="UIFrame/BarBlue"/></Use>
                  <Use template="Ui/Bar" value="0.6"><Inside node="fill" picture="UIFrame/BarPurple"/></Use>
                </Node>
                <Node name="items" stretch="x" left="24" right="24" anchor="top" pivot="top" y="-400" h="80">
                  <has><HorizontalLayout spacing="8" align="MiddleCenter"/></has>
                  <Use template="Ui/Item" w="80" h="80" picture="UIFrame/Quality0"><Inside node="icon" picture="UIIcon/Boots"/></Use>
                  <Use template="Ui/Item" w="80" h="80" picture="UIFrame/Quality1"><Inside node="icon" picture="UIIcon/ScrollBoots"/></Use>
                  <Use template="Ui/Item" w="80" h="80" picture="UIFrame/Quality2"><Inside node="icon" picture="UIIcon/Armor"/></Use>
                  <Use template="Ui/Item" w="80" h="80" picture="UIFrame/Quality3"><Inside node="icon" picture="UIIcon/Potion"/></Use>
                  <Use template="Ui/Item" w="80" h="80" picture="UIFrame/Quality4"><Inside node="icon" picture="UIIcon/Weapon"/></Use>
                  <Use template="Ui/Item" w="80" h="80" picture="UIFrame/Quality4" interactable="false"><Inside node="icon" picture="UIIcon/Ring"/></Use>
                </Node>
                <Use name="list" template="Ui/ScrollList" anchor="top" pivot="top" y="-494" w="590" h="446">
                  <Inside node="rows">
                    <Use template="Ui/Value" w="540"><Inside node="icon" picture="UIIcon/Heart"/><Inside node="caption" key="Health"/><Inside node="label" value="800"/></Use>
                    <Use template="Ui/Value" w="540"><Inside node="icon" picture="UIIcon/Weapon"/><Inside node="caption" key="Attack"/><Inside node="label" value="120"/></Use>
                    <Use template="Ui/Value" w="540"/>
                    <Use template="Ui/Value" w="540"/>
                  </Inside>
                </Use>
                <Use name="typing" template="Ui/InputField" anchor="bottom" x="-110" y="200" w="360"><Inside node="hint" key="Your name"/></Use>
                <Use template="Ui/Pill" anchor="bottom" x="170" y="200"><Inside node="icon" picture="UIIcon/Diamond"/><Inside node="label" value="1,380"/></Use>
                <Image picture="UIIcon/Frost" fill="Radial" amount="0.7" anchor="bottom" x="-240" y="100" w="80" h="80"/>
                <Use template="Ui/IconButton" anchor="bottom" x="-130" y="100"><Inside node="icon" picture="UIIcon/Settings"/></Use>
                <!-- Shows what stands in for a missing picture. Its error line is meant. -->
                <Image picture="UIIcon/NoSuchThing" anchor="bottom" x="-30" y="100" w="50" h="50"/>
              </Use>
            </Canvas>
            """, "Widgets").Make();
    }
}
