namespace Lanternwood.Game;

/// <summary>In which order a queue tries its units: as listed, moved on around the whole list by each show, or within each sub-queue.</summary>
public enum AdsQueueType : byte { Invalid, AbsolutePriority, Turns, TurnsPriority }
