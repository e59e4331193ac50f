namespace Lanternwood.Game;

/// <summary>A hero's medal for a won challenge.</summary>
public sealed class MedalData {
    public PlayerRole role;
    public SchemaType schema;
    public int chapter;
    /// <summary>When it was won, in Unix seconds.</summary>
    public long timeStamp;
    /// <summary>Seconds that the run took.</summary>
    public long finishTime;
    public MedalState state;

    public MedalData() { }

    public MedalData(SchemaType schema, int chapter, PlayerRole role, long stamp, long finishTime, MedalState state) {
        this.schema = schema;
        this.chapter = chapter;
        this.role = role;
        timeStamp = stamp;
        this.finishTime = finishTime;
        this.state = state;
    }
}
