using VL2.Gameplay.Modules.AI.Impl;
using static VL2.Gameplay.Modules.AI.Impl.AIQuorne;

namespace VL2.Gameplay.Modules.AI.Tasks;

/// <summary>A plan to send units from several buildings to one. Each group leaves at its own time.</summary>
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

    /// <summary>Lets the groups go whose time has come, but none from a building that the player has lost by now.</summary>
    public virtual void AdvanceTick(float deltaTime)
    {
        foreach (var source in sources)
        {
            source.timer -= deltaTime;
            if (source.timer <= 0 && bot.board.Owns(source.send.source)) bot.MoveUnits(source.send);
        }
        sources.RemoveAll(static source => source.timer <= 0);
    }

    public enum TaskType
    {
        Attack,
        Defense,
    }

    /// <param name="timer">The seconds until the units leave.</param>
    public sealed class SourceTimer(MoveUnitsData send, float timer)
    {
        public readonly MoveUnitsData send = send;
        public float timer = timer;
    }
}
