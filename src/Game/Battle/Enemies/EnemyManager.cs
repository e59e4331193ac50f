namespace Lanternwood.Game;

/// <summary>Makes the enemies and knows who lives, the nearest first.</summary>
public sealed class EnemyManager : Component {
    public static EnemyManager instance { get; private set; } = null!;

    [Hidden] public List<CharacterEnemy> enemyList = [];
    /// <summary>How far each of them is from the hero.</summary>
    [Hidden] public List<float> enemyDisList = [];
    /// <summary>Places in the list of those in the hero's reach.</summary>
    [Hidden] public List<int> canAtkEnemyIndexList = [];
    [Hidden] public float lastSkillTime;

    protected override void OnCreated() => instance = this;

    public Node? CreateEnemy(Vector3 pos, int id) => null;
    public List<Node> CreateEnemyList(List<Vector3> monsterPos, List<int> iDs) => [];
    /// <summary>How many live; forgets the dead.</summary>
    public int GetEnemyCount() => enemyList.Count;
    public void FindEnemy() { }
    public void RefreshCanAtkEnemy() { }
    /// <summary>Health of all bosses, those to come included: 0 now, else at most.</summary>
    public int GetAllEnemyHp(int type = 0) => 0;
    public List<AdditionType> RandomBuff(int num) => [];
}
