namespace Lanternwood.Game;

public sealed class TaskWeightInfo : WeightInfo {
    public readonly int taskID;

    public TaskWeightInfo(int taskID, int weight) {
        this.taskID = taskID;
        this.weight = weight;
    }
}
