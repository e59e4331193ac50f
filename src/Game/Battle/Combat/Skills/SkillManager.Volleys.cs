namespace Lanternwood.Game;

// Volleys from a place in the room, whoever stood there.
partial class SkillManager {
    /// <summary>8 fly in all directions, 2 to both sides; any other number means a cross.</summary>
    public void ContinuousShot(string bulletName, Vector3 position, int num, DamageInfo damageInfo, float offset, int catapultWallMax) =>
        SkillAttack(bulletName, position, num switch { 8 => "111111", 2 => "001001", _ => "101011" }, damageInfo, offset, catapultWallMax);

    /// <summary>Digits as enemies' volleys have them: ahead, aslant, to the sides, behind aslant, behind. All begin so far from the place.</summary>
    public void SkillAttack(string bulletName, Vector3 pos, string atkArgs, DamageInfo damageInfo, float offset, int catapultWallMax) {
        if (atkArgs.Length == 0) return;
        foreach (var (position, rotation) in VolleyPattern.Parse(atkArgs).Shots(pos, Quaternion.Identity, offset))
            Fire(bulletName, damageInfo, position, rotation, isRandomShot: false, catapultWallMax);
    }

    public Node? Fire(string bulletName, DamageInfo damageInfo, Vector3 bulletPos,
        Quaternion targetQuaternion, bool isRandomShot, int catapultWallMax) {
        if (ObjectPool.GetInstance().GetObj(bulletName, bulletPos, targetQuaternion) is not { } made || made.Get<BulletBase>() is not { } bullet)
            return null;
        bullet.catapultWallMax = catapultWallMax;
        bullet.finalDamageInfo = damageInfo;
        bullet.Init();
        return made;
    }
}
