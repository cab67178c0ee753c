using VL2.Gameplay.Modules.AI.Impl;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Tasks;

/// <summary>The plans of one computer player that aren't carried out yet.</summary>
public sealed class TaskQueue(AIQuorne bot)
{
    private readonly List<TaskBase> tasks = [];

    /// <summary>Takes up a plan, in place of any other for the same building, and reserves its units.</summary>
    /// <returns>False when some of the units are no longer there.</returns>
    public bool AddTask(List<MoveUnitsData> sources, TaskBase.TaskType taskType)
    {
        if (sources.Count == 0 || !sources.TrueForAll(IsPossible)) return false;
        foreach (var send in sources) send.source.reservedCount += send.count;
        tasks.RemoveAll(task => task.target == sources[0].target);
        tasks.Add(taskType == TaskBase.TaskType.Attack ? new AttackPoint(bot, sources) : new DefensePoint(bot, sources));
        return true;
    }

    public void UpdateTasks(float deltaTime)
    {
        foreach (var task in tasks) task.AdvanceTick(deltaTime);
        tasks.RemoveAll(static task => task.isEmpty);
    }

    public int GetReservedCount(PointData source)
    {
        var count = 0;
        foreach (var task in tasks) count += task.GetReservedCount(source);
        return count;
    }

    public bool HasTaskWithTarget(PointData target) => tasks.Exists(task => task.target == target);

    private static bool IsPossible(MoveUnitsData send)
        => send.source.point.garrison.value >= send.source.reservedCount + send.count;
}
