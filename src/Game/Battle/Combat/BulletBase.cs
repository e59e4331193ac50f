namespace Lanternwood.Game;

/// <summary>A shot. Whoever shoots takes it from the pool, fills it and calls <see cref="Init"/>.</summary>
public class BulletBase : Component {
    public float speed = 20;
    [Hidden] public float spwanTime;
    public float speedScale = 1;
    public float acceleration;
    [Hidden] public DamageInfo finalDamageInfo;
    [Hidden] public Vector3 target;
    [Hidden] public int catapultWall, catapultWallMax;
    /// <summary>0: it ends at its first hit. Else it flies on with this share of its damage.</summary>
    public float penetratScale;
    public FloatValue lifeTime;
    /// <summary>Each physics step; emptied when the bullet goes back to the pool, like <see cref="onHit"/>.</summary>
    [Hidden] public Action? onFixedUpdate, onHit;
    [Hidden] public bool autoRecycle = true;
    /// <summary>It "hits" also when its time is over.</summary>
    [Hidden] public bool callOnHit;
    public SoundClip? hitSound;
    [Hidden] public List<ElementAttribute> bulletAttribute = [];
    [Hidden] public Collider? collider;
    public BulletFollowInfo followInfo;
    public string splitBulletName = "";
    public RegainInfo regainInfo;
    public BulletSplitInfo splitInfo;
    [Hidden] public bool isRandom;

    public virtual void Init(object? arg = null) { }
    public virtual void HitEvent(in Contact collision) { }
    public virtual void Split(int num, float damageScale = 1, int splitCount = 1, float splitDelay = -1, float speed = -1) { }
    public virtual void CatapultWall(in Contact collision) { }
    public void Regain() { }
    public void Delay() { }
    [Operation] public void Explosion(string explosionPrbName) { }
    [Operation] public void SummonStrike(string strikeBallName) { }
}
