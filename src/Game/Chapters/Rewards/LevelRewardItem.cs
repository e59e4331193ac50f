namespace Lanternwood.Game;

/// <summary>A slot that shows one grant of a reward step.</summary>
public sealed class LevelRewardItem : Component {
    [Authored] public Text title = null!, num = null!;
    [Authored] public Image icon = null!;

    public void Init(ChapterRewardType type, int number) {
        num.Value = $"X{number}";
        if (ChapterRewardUnit.ItemOf(type) is { } item) Show(MaterialId.Of(item));
        else if (type == ChapterRewardType.Energy) Show(MaterialId.Energy);
        else if (type == ChapterRewardType.Coins) Show("UI_宝箱开启_名字_金币", "UIIcon/Prop/shop_coin_1");
        else if (type == ChapterRewardType.Diamonds) Show("UI_宝箱开启_名字_钻石", "UIIcon/Prop/shop_dia_1");
    }

    private void Show(int material) {
        title.Value = MaterialId.Name(material);
        icon.Picture = MaterialId.Icon(material);
    }

    private void Show(string textId, string picture) {
        title.Value = textId.ToText();
        icon.Picture = Pictures.Load(picture);
    }
}
