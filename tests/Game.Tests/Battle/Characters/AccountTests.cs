/*
 * Checks that experience gained by the account is spent level by level with one event for each,
 * and that nothing is left over once level 25 is reached.
 */
namespace Lanternwood.Game.Tests;

public sealed class AccountTests : Arena {
    [Theory]
    [InlineData(3, 250, 5, 50)]
    [InlineData(3, 100, 4, 0)]
    [InlineData(24, 900, 25, 0)]
    public void The_account_grows_level_by_level(int from, int gained, int level, int left) {
        // With 100 for each level, 250 gained at level 3 pays for two and leaves 50.
        foreach (var row in StaticGroup<UserDataInfo>.Infos.Values) row.account = 100;
        var profile = UserDataManager.instance;
        (profile.AccountInfo.Value.accountLv, profile.AccountInfo.Value.maxExp) = (from, 100);
        int raised = 0;
        profile.AddEventListener("AcountUp", _ => raised++);
        profile.AddAcountExp(gained);
        Assert.Equal((level, left, level - from), (profile.AccountInfo.Value.accountLv, profile.AccountInfo.Value.curExp, raised));
    }
}
