namespace Lanternwood.Game.Tests;

public sealed class RunRecordTests : Arena {
    [Fact]
    public void Each_run_starts_with_a_clean_record_in_the_mode_and_chapter_that_were_chosen() {
        var record = BattleDataManager.instance;
        (record.Mode.Value, record.Chapter.Value) = (SchemaType.HellSchema, 3);
        for (int run = 0; run < 2; run++) {
            (record.CursesLevel.Value, record.CurrentLv.Value) = (7, 7);
            record.EquipPartList.Value.Add((EquipPart)1);
            record.EquipPartList.Save();
            record.ResetData();
            Assert.Equal((0, 1, SchemaType.HellSchema, 3), (DataCoder.LoadValue<int>("endLessBuffLevel"), record.CurrentLv.Value, LevelManager.instance.curSchemaType, LevelManager.instance.chapter));
            Assert.Empty(record.EquipPartList.Value);
        }
        Assert.Equal("", new BattleDataManager.RunValue<string>("text").Value);
    }
}
