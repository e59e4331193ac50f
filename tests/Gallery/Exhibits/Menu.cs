using Lanternwood.Engine;

namespace Lanternwood.Gallery;

/// <summary>The menu's look, made from the kit alone.</summary>
public sealed class Menu : Exhibit {
    public override IEnumerable<string> Subjects => ["english", "chinese"];

    private static readonly Dictionary<string, string> chinese = new() {
        ["Wanderer"] = "流浪者",
        ["1. Whispering Wood"] = "1. 低语森林",
        ["Best: room 34 / 50"] = "最佳：第 34 / 50 关",
        ["Start"] = "开始",
        ["Tasks"] = "任务",
        ["Mode"] = "模式",
        ["Shop"] = "商店",
        ["Heroes"] = "英雄",
        ["Chapters"] = "章节",
        ["Voyage"] = "远航",
        ["Settings"] = "设置",
    };

    public override void Build() {
        Text.Translate = words => Subject == "chinese" ? chinese.GetValueOrDefault(words, words) : words;
        Template.FromText("""
            <Canvas name="Canvas">
              <Image picture="UIBack/Wood" stretch="all"/>
              <Node name="top" stretch="x" anchor="top" pivot="top" y="-24" h="70">
                <Use template="Ui/Portrait" anchor="left" x="114" w="200"><Inside node="level" value="12"/><Inside node="name" key="Wanderer"/><Inside node="bar" value="0.65"/></Use>
                <Use template="Ui/Pill" anchor="left" x="305" w="142"><Inside node="icon" picture="UIIcon/Energy"/><Inside node="label" value="17/20"/></Use>
                <Use template="Ui/Pill" anchor="left" x="474" w="142"><Inside node="icon" picture="UIIcon/Coin"/><Inside node="label" value="12.4K"/></Use>
                <Use template="Ui/Pill" anchor="left" x="639" w="134"><Inside node="icon" picture="UIIcon/Diamond"/><Inside node="label" value="380"/></Use>
              </Node>
              <Use template="Ui/Ribbon" anchor="top" y="-170" w="440" h="88"><Inside node="label" key="1. Whispering Wood"/></Use>
              <Image name="card" picture="UIFrame/Card" anchor="top" y="-558" w="568" h="640">
                <Node stretch="all" left="18" right="18" top="18" bottom="72">
                  <has><Mask radius="28"/></has>
                  <Image picture="UIChapter/WhisperingWood" stretch="all"/>
                </Node>
                <Image picture="UIFrame/PictureEdge" stretch="all" left="15" right="15" top="15" bottom="69"/>
                <Text stretch="x" anchor="bottom" left="30" right="30" y="42" h="44" size="31" color="#8A4B16" outlineColor="#FFF8E4" shadow="0 0" key="Best: room 34 / 50"/>
              </Image>
              <Button anchor="left" x="40" y="82" w="72" h="110"><has><Image color="clear"/></has><Image picture="UIIcon/ArrowLeft" w="88" h="88" touchable="false"/></Button>
              <Button anchor="right" x="-40" y="82" w="72" h="110"><has><Image color="clear"/></has><Image picture="UIIcon/ArrowRight" w="88" h="88" touchable="false"/></Button>
              <Use name="tasks" template="Ui/ButtonBlue" anchor="bottom" x="-240" y="292" w="146" h="96"><Inside node="label" key="Tasks" size="29"/><Use template="Ui/Badge"/></Use>
              <Use name="start" template="Ui/ButtonGold" anchor="bottom" y="298" w="320" h="124">
                <Inside node="label" key="Start" size="54" left="92"/>
                <Image picture="UIIcon/Energy" anchor="left" x="54" y="5" w="50" h="50" touchable="false"/>
                <Text anchor="left" x="88" y="2" w="40" h="44" size="31" value="5"/>
              </Use>
              <Use name="mode" template="Ui/ButtonBlue" anchor="bottom" x="240" y="292" w="146" h="96"><Inside node="label" key="Mode" size="29"/></Use>
              <Image name="foot" picture="UIFrame/FootBar" stretch="x" anchor="bottom" pivot="bottom" h="124">
                <has><HorizontalLayout share="true"/><ToggleGroup/></has>
                <Use template="Ui/FootTab"><Inside node="off" picture="UIIcon/Shop"/><Inside node="on"><Inside node="icon" picture="UIIcon/Shop"/><Inside node="label" key="Shop"/></Inside></Use>
                <Use template="Ui/FootTab"><Inside node="off" picture="UIIcon/Heroes"/><Inside node="on"><Inside node="icon" picture="UIIcon/Heroes"/><Inside node="label" key="Heroes"/></Inside></Use>
                <Use template="Ui/FootTab" on="true"><Inside node="off" picture="UIIcon/Chapters"/><Inside node="on"><Inside node="icon" picture="UIIcon/Chapters"/><Inside node="label" key="Chapters"/></Inside></Use>
                <Use template="Ui/FootTab"><Inside node="off" picture="UIIcon/Voyage"/><Inside node="on"><Inside node="icon" picture="UIIcon/Voyage"/><Inside node="label" key="Voyage"/></Inside></Use>
                <Use template="Ui/FootTab"><Inside node="off" picture="UIIcon/Settings"/><Inside node="on"><Inside node="icon" picture="UIIcon/Settings"/><Inside node="label" key="Settings"/></Inside></Use>
              </Image>
            </Canvas>
            """, "Menu").Make();
    }
}
