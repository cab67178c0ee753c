using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Impl.Quorne;

/// <summary>The plans of one computer player that aren't carried out yet.</summary>
public sealed class TaskQueue(AIQuorne bot)
{
    private readonly List<TaskBase> tasks = [];

    /// <summary>Adds a plan and reserves its units. The new plan replaces any other plan for the same target.</summary>
    /// <returns>False if there are no units to send, or if some of them aren't available.</returns>
    public bool AddTask(List<MoveUnitsData> sources, TaskBase.TaskType taskType)
    {
        if (sources.Count == 0 || !sources.TrueForAll(IsPossible)) return false;
        foreach (var move in sources) move.source.reservedCount += move.count;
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

    private static bool IsPossible(MoveUnitsData move) => move.source.point.garrison.value >= move.source.reservedCount + move.count;
}

/// <summary>A plan to send units from several buildings to one. Each group has its own countdown.</summary>
public abstract class TaskBase(AIQuorne bot, IEnumerable<TaskBase.SourceTimer> sources)
{
    protected readonly AIQuorne bot = bot;
    protected readonly List<SourceTimer> sources = [.. sources];

    public PointData target { get; } = sources.First().send.target;

    public bool isEmpty => sources.Count == 0;

    public int GetReservedCount(PointData source)
    {
        foreach (var item in sources)
            if (item.send.source == source) return item.send.count;
        return 0;
    }

    /// <summary>Sends each group that is due, unless the player has lost the building it comes from.</summary>
    public virtual void AdvanceTick(float deltaTime)
    {
        foreach (var source in sources)
        {
            source.timer -= deltaTime;
            if (source.timer <= 0 && bot.knowledge.Owns(source.send.source)) bot.MoveUnits(source.send);
        }
        sources.RemoveAll(static source => source.timer <= 0);
    }

    public enum TaskType
    {
        Attack,
        Defense,
    }

    /// <param name="timer">Seconds until the units are sent.</param>
    public sealed class SourceTimer(MoveUnitsData move, float timer)
    {
        public readonly MoveUnitsData send = move;
        public float timer = timer;
    }
}

/// <summary>An attack from several buildings. Groups with a longer way are sent earlier, so that all arrive together.</summary>
public sealed class AttackPoint(AIQuorne bot, List<MoveUnitsData> moves)
    : TaskBase(bot, moves.Select(move => new SourceTimer(move, moves.Max(other => other.timeToIncome) - move.timeToIncome)))
{
    public override void AdvanceTick(float deltaTime)
    {
        if (bot.orders.enableAttackTesting && sources.Exists(source => source.timer <= deltaTime) && !IsStillPromising()) sources.Clear();
        base.AdvanceTick(deltaTime);
    }

    /// <summary>
    /// Whether the groups that haven't left yet are strong enough for the attack. Groups from buildings that are about to fall don't count.
    /// </summary>
    private bool IsStillPromising()
        => !bot.knowledge.IsFriendly(target) && sources.Where(source => bot.knowledge.Owns(source.send.source) && source.send.source.fullDefense > 0)
            .Sum(source => source.send.count * source.send.source.point.owner.strength.wholeAttack) >= target.fullDefense;
}

/// <summary>Reinforcements from several buildings, sent at once.</summary>
public sealed class DefensePoint(AIQuorne bot, List<MoveUnitsData> moves) : TaskBase(bot, moves.Select(move => new SourceTimer(move, 0)));
