namespace Lanternwood.Game;

/// <summary>One line about a piece: line 0 is its main attribute, the others are its entries.</summary>
public sealed class EntryItem : Component {
    [Authored] public Image icon = null!;
    [Authored] public Text effectTxt = null!;
    [Authored] public Text? breakTxt;
    /// <summary>What the line said before a reforge.</summary>
    [Authored] public Text? formerTxt;
    /// <summary>By line.</summary>
    [Authored] public List<Picture> effectIcon = [];
    [Authored] public List<Color> txtColor = [];
    public EntryMode type;
    public int idx;

    public void Init(int idx, EntryMode type) {
        this.idx = idx;
        this.type = type;
        icon.Picture = effectIcon[idx];
        effectTxt.Color = txtColor[idx];
        breakTxt?.Node.Active = type == EntryMode.Preview;
        ShowFormer("");
    }

    public void ShowFormer(string words) {
        if (formerTxt is null) return;
        bool isShown = words.Length > 0;
        formerTxt.Value = words;
        formerTxt.Node.Active = isShown;
        effectTxt.Align = isShown ? Align.UpperLeft : Align.MiddleLeft;
    }
}
