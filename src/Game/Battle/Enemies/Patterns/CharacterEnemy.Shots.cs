using System.Globalization;
using static Lanternwood.Game.RunBook;

namespace Lanternwood.Game;

// How every shot is made, and what an attack may give to those it fires. That ends with the attack; bullets on their way keep it.
partial class CharacterEnemy {
    private const int PoisonInterval = 1;
    private const float PoisonScale = 0.1f, FireScale = 0.06f, FireInterval = 0.4f;

    /// <summary>Takes a bullet from the pool and sends it off. Without a target it aims at the hero.</summary>
    public Node? Fire(string bulletName, Vector3 bulletPos, Quaternion targetQuaternion, bool isRandomShot, Vector3? target = null) {
        if (isDead || Gone || ObjectPool.GetInstance().GetObj(bulletName, bulletPos, targetQuaternion) is not { } made) return null;
        var bullet = made.Get<BulletBase>()!;
        bullet.speed = bulletSpeed;
        if (Has(Skill_Type.BULLET_SPEED_DOWN)) bullet.speed *= 1 - Basis(Skill_Type.BULLET_SPEED_DOWN);
        if (PropManager.instance.IsHaveProp(Prop_Item.子弹减速小)) bullet.speed *= 1 - Basis(Prop_Item.子弹减速小);
        var hit = GetDamage().RollAs(DamageSource.EnemyBullet);
        bullet.finalDamageInfo = hit;
        bullet.catapultWallMax = catapult;
        bullet.isRandom = isRandomShot;
        bullet.callOnHit = callOnHit;
        if ((target ?? TargetPlayer?.Node.Position) is { } aim) bullet.target = aim;
        TryAddSplit(bullet);
        bullet.followInfo = tempBulletFollowInfo;
        if (tempLifeTime > 0) bullet.lifeTime.finalValue = tempLifeTime;
        bullet.Init();
        if (tempOnHitEvent is ( { } method, var argument)) AddOnHit(bullet, method, argument);
        return made;
    }

    private static void AddOnHit(BulletBase bullet, Action<BulletBase, string> method, string argument) => bullet.onHit += () => method(bullet, argument);

    private void TryAddSplit(BulletBase bullet) {
        if (!tempSplitInfo.canSplit.finalValue) return;
        var split = tempSplitInfo;
        if (split.splitDelay < 0) bullet.onHit += Split;
        else {
            // One that flies on must not split again in every step.
            bool isDone = false;
            bullet.onFixedUpdate += () => {
                if (isDone || Time.Now <= bullet.spwanTime + split.splitDelay) return;
                isDone = true;
                Split();
            };
        }

        void Split() => bullet.Split(split.num, split.scale, split.splitCount, split.splitDelay);
    }

    /// <summary>One volley from the muzzle: so many ahead, aslant, to the sides and behind.</summary>
    [Pattern]
    public override void DoAttack() {
        if (Gone || isDead) return;
        int sound = data.model % 100;
        MusicManager.PlaySound("Sound/sound_shoot_" + (sound is 10 or 12 ? 15 : sound));
        lastAtkTime = Time.Now;
        if (bulletPrb is null || !muzzle.Alive()) return;
        var pattern = new VolleyPattern(frontAtk, slopeAtk, sideAtk, behindSlopeAtk, behindAtk);
        foreach (var (position, rotation) in pattern.Shots(muzzle.Position, Node.Rotation)) Fire(bulletPrb.Name, position, rotation, isRandomShot: false);
    }

    /// <summary>num+scale+splitCount+splitDelay: the next bullets burst into others.</summary>
    [TextPattern("int+number+int+number")]
    public void AddBulletSplit(string args) {
        string[] fields = args.Split('+');
        tempSplitInfo.num = int.Parse(fields[0], CultureInfo.InvariantCulture);
        tempSplitInfo.scale = float.Parse(fields[1], CultureInfo.InvariantCulture);
        tempSplitInfo.splitCount = int.Parse(fields[2], CultureInfo.InvariantCulture);
        tempSplitInfo.splitDelay = float.Parse(fields[3], CultureInfo.InvariantCulture);
        tempSplitInfo.canSplit.finalValue = true;
    }

    /// <summary>kind_seconds: what the enemy's hits leave on the hero.</summary>
    [TextPattern("buff_number")]
    public void AddTempAddition(string args) {
        var text = new PatternText(args);
        var buff = new AdditionInfo(Enum.Parse<AdditionType>(text[0]), 0, text.Number(1));
        if (buff.additionType == AdditionType.Poison) (buff.damageScaleAndDuration.damageScale, buff.unitDuration) = (PoisonScale, PoisonInterval);
        else if (buff.additionType == AdditionType.Fire) (buff.damageScaleAndDuration.damageScale, buff.unitDuration) = (FireScale, FireInterval);
        tempAddition = buff;
    }

    [Pattern] public void AddAddition(string additionType, string duration) => AddTempAddition(additionType + "_" + duration);
    /// <summary>The next bullets leave a blast where they hit.</summary>
    [TextPattern("pool")] public void OnHitExplosion(string explosion) => tempOnHitEvent = new(static (bullet, name) => bullet.Explosion(name), explosion);
    /// <summary>The next bullets call something down where they hit.</summary>
    [TextPattern("pool")] public void OnHitSummonStrike(string strikeBallName) => tempOnHitEvent = new(static (bullet, name) => bullet.SummonStrike(name), strikeBallName);
    /// <summary>Whether bullets "hit" also where their time ends. It outlasts the attack.</summary>
    [Pattern] public void AddCallOnHit(bool callOnHit) => this.callOnHit = callOnHit;
    [Pattern] public void ChangeBulletLiveTime(float time) => tempLifeTime = time;
    [Pattern] public void ChangeBulletSpeed(float speed) => bulletSpeed = speed;
    [Pattern] public void ChangeCatapult(int catapultNum) => catapult = catapultNum;
    [Pattern] public void ChangeBullet(Template bullet) => bulletPrb = bullet;

    /// <summary>The next bullets turn after the hero.</summary>
    [Pattern]
    public void AddTempBulletFollow() {
        tempBulletFollowInfo.canFollow.finalValue = true;
        tempBulletFollowInfo.traget = TargetPlayer?.Node;
    }

    [Pattern] public void ClearTempSplit() => tempSplitInfo.canSplit.Reset();
    [Pattern] public void ResetTempLifeTime() => tempLifeTime = -1;
    [Pattern] public void ClearTempOnHitEvent() => tempOnHitEvent = default;
    [Pattern] public void ClearTempAddition() => tempAddition = null;

    [Pattern]
    public void ClearTempBulletFollowInfo() {
        tempBulletFollowInfo.canFollow.Reset();
        tempBulletFollowInfo.traget = null;
    }

    private void ClearTemp() {
        ClearTempSplit();
        ResetTempLifeTime();
        ClearTempOnHitEvent();
        ClearTempAddition();
        ClearTempBulletFollowInfo();
    }

    /// <summary>An effect beside the enemy that stays where it is.</summary>
    [Pattern]
    public void PlayParticleInScene(string objName, float offsetForward = 0, float offsetRight = 0, float euler = 0) =>
        ParticleManager.PlayParticle(objName, OffsetFrom(Node, offsetForward, offsetRight), Node.Rotation * Space.Yaw(euler));

    [Pattern] public void PlayEnemySound(string soundPath) => MusicManager.PlaySound(soundPath);
    [Pattern] public void PlaySound(string soundName) => MusicManager.PlaySound(soundName);

    [Pattern]
    public void PlayParticle(Template effect) {
        if (ParticleManager.PlayParticleBySelf(effect, null) is { } played) played.Position = Node.Position;
    }
}
