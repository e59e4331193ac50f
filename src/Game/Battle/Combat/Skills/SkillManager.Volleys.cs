using System.Globalization;

namespace Lanternwood.Game;

// Volleys from a place in the room, whoever stood there.
partial class SkillManager {
    /// <summary>8 fly in all directions, 2 to both sides; any other number means a cross.</summary>
    public void ContinuousShot(string bulletName, Vector3 position, int num, DamageInfo damageInfo, float offset, int catapultWallMax) =>
        SkillAttack(bulletName, position, num switch { 8 => "111111", 2 => "001001", _ => "101011" }, damageInfo, offset, catapultWallMax);

    /// <summary>Digits as enemies' volleys have them: ahead, aslant, to the sides, behind aslant, behind. All begin so far from the place.</summary>
    public void SkillAttack(string bulletName, Vector3 pos, string atkArgs, DamageInfo damageInfo, float offset, int catapultWallMax) {
        if (atkArgs.Length == 0) return;
        foreach (float x in CharacterBase.Offset(Digit(0))) Shoot(0, new(x, 0, offset));
        foreach (float z in CharacterBase.Offset(2 * Digit(2)).AsSpan(0, Digit(2))) {
            Shoot(90, new(offset, 0, z));
            Shoot(-90, new(-offset, 0, z));
        }
        foreach (float x in CharacterBase.Offset(Digit(4))) Shoot(180, new(x, 0, -offset));
        Slopes(Digit(1), 1);
        Slopes(Digit(3), -1);

        int Digit(int i) => CharUnicodeInfo.GetDecimalDigitValue(atkArgs[i]);
        void Shoot(float yaw, Vector3 from) => Fire(bulletName, damageInfo, pos + from, Space.Yaw(yaw), isRandomShot: false, catapultWallMax);
        void Slopes(int pairs, int ahead) {
            int step = 90 / (pairs + 1);
            for (int i = 1; i <= pairs; i++) {
                foreach (int side in (ReadOnlySpan<int>)[-1, 1]) {
                    float share = i * step / 90f;
                    Shoot((ahead > 0 ? 0 : 180) + side * i * step, ahead * offset * new Vector3(side * (1 - share), 0, share));
                }
            }
        }
    }

    public Node? Fire(string bulletName, DamageInfo damageInfo, Vector3 bulletPos, Quaternion targetQuaternion, bool isRandomShot, int catapultWallMax) {
        if (ObjectPool.GetInstance().GetObj(bulletName, bulletPos, targetQuaternion) is not { } made || made.Get<BulletBase>() is not { } bullet) return null;
        bullet.catapultWallMax = catapultWallMax;
        bullet.finalDamageInfo = damageInfo;
        bullet.Init();
        return made;
    }
}
