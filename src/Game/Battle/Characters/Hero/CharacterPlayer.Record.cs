namespace Lanternwood.Game;

// What the hero has gained in the run, as its record has it. The profile gets the goods when the run ends.
partial class CharacterPlayer {
    public int currentCoin { get => Record.BattleCoin.Value; set => Record.BattleCoin.Value = value; }
    public int currentDiamond { get => Record.CurrentDiamond.Value; set => Record.CurrentDiamond.Value = value; }
    public int stoneDropNum { get => Record.StoneDropNum.Value; set => Record.StoneDropNum.Value = value; }
    public int medalDropNum { get => Record.MedalDropNum.Value; set => Record.MedalDropNum.Value = value; }
    public int eliteLevelNum { get => Record.EliteLevelNum.Value; set => Record.EliteLevelNum.Value = value; }
    public List<EquipItemInfo> equipItemList { get => Record.EquipItemList.Value; set => Record.EquipItemList.Value = value; }
    public List<EquipPart> equipPartList { get => Record.EquipPartList.Value; set => Record.EquipPartList.Value = value; }

    private static BattleDataManager Record => BattleDataManager.instance;
}
