namespace Lanternwood.Game;

// The account grows with every run.
partial class UserDataManager {
    private const int MaxAccountLv = 25;

    public void AddAcountExp(int num) {
        var account = AccountInfo.Value;
        while (num > 0 && account.accountLv < MaxAccountLv) {
            int missing = account.maxExp - account.curExp;
            if (num < missing) {
                account.curExp += num;
                break;
            }
            num -= missing;
            account.accountLv++;
            account.maxExp = StaticGroup<UserDataInfo>.GetStaticInfoById(account.accountLv)!.account;
            account.curExp = 0;
            this.SendEvent("AcountUp", [account.accountLv]);
            EventTracker.TrackEvent("ALvUp", $"{account.accountLv}|{GameNumber.Value}");
        }
        AccountInfo.Save();
    }
}
