namespace Lanternwood.Game;

/// <summary>A clock of its own, with things to do at certain times.</summary>
public class PersonalTimer : Component {
    public float timer;
    /// <summary>When what is due, by this clock; side by side with <see cref="timeEvents"/>.</summary>
    public List<float> timePots = [];
    public List<Action?> timeEvents = [];

    /// <summary>Does something so many seconds from now.</summary>
    public void AddTimePot(float timePot, Action? timeEvent) {
        timePots.Add(timer + timePot);
        timeEvents.Add(timeEvent);
    }

    public void RemoveTimePot(int index) {
        timePots.RemoveAt(index);
        timeEvents.RemoveAt(index);
    }

    /// <summary>Drops all that is due at exactly this time of the clock.</summary>
    public bool RemoveTimePot(float timePot) {
        int before = timePots.Count;
        for (int i = timePots.Count - 1; i >= 0; i--) {
            if (timePots[i] == timePot) RemoveTimePot(i);
        }
        return timePots.Count < before;
    }

    public void RemoveAllPot() {
        timePots.Clear();
        timeEvents.Clear();
    }

    public virtual void TimerTick() => timer += Time.Delta;

    protected override void OnFrame() {
        TimerTick();
        // What is due may add more, or clear everything.
        for (int i = 0; i < timePots.Count; i++) {
            if (timer < timePots[i]) continue;
            var due = timeEvents[i];
            RemoveTimePot(i);
            i--;
            due?.Invoke();
        }
    }
}
