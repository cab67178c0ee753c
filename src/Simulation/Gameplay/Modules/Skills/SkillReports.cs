namespace VL2.Gameplay.Modules;

/// <summary>
/// Tells the match server which skills the people at this machine have cast. A late command can undo a cast, and the server hears
/// of that as well.
/// </summary>
internal sealed class SkillReports(SkillsModule skills)
{
    /// <summary>What is so old the server takes for granted.</summary>
    private const int TickTimeout = 330;

    private readonly List<Use> reported = [];

    /// <summary>To be called in each frame.</summary>
    public void Update()
    {
        var server = skills.battle.host.server;
        var uses = FindUses();
        reported.RemoveAll(use => IsOld(use.tick));
        foreach (var use in reported.Except(uses).ToList())
        {
            server.OnSkillReverted(use.owner, use.tick, use.slotIndex);
            reported.Remove(use);
        }
        foreach (var use in uses.Except(reported).ToList())
        {
            server.OnSkillUsed(use.owner, use.tick, use.slotIndex);
            reported.Add(use);
        }
    }

    /// <summary>Without those of stolen skills.</summary>
    private List<Use> FindUses()
    {
        List<Use> uses = [];
        foreach (var used in skills.history.all)
        {
            if (IsOld(used.tick)) break;
            var item = skills.GetItem(used.item);
            if (item.owner.isLocalNotBot && !item.values.isOverrideSkill) uses.Add(new(item.owner, used.tick, item.values.slotIndex));
        }
        return uses;
    }

    private bool IsOld(int tick) => skills.battle.tick - tick >= TickTimeout;

    private readonly record struct Use(Player owner, int tick, int slotIndex);
}
