namespace Lanternwood.Game;

/// <summary>A clock of its own, with things to do at certain times.</summary>
public class PersonalTimer : Component {
    [Hidden] public float timer;
    [Hidden] public List<float> timePots = [];
    [Hidden] public List<Action?> timeEvents = [];

    public void AddTimePot(float timePot, Action? timeEvent) { }
    public void RemoveTimePot(int index) { }
    public bool RemoveTimePot(float timePot) => false;
    public void RemoveAllPot() { }
    public virtual void TimerTick() { }

    protected override void OnCreated() { }
    protected override void OnFrame() { }
}
