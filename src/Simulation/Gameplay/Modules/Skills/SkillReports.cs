namespace VL2.Gameplay.Modules;

/// <summary>
/// Tells the match server which skills the people at this machine have cast. A late command can undo a cast, and the server hears
/// of that as well.
/// </summary>
internal sealed class SkillReports(SkillsModule skills)
{
    /// <summary>After how many ticks the server takes a cast for granted.</summary>
    private const int TickTimeout = 330;

    private readonly List<Use> reported = [];

    /// <summary>The casts that count at the moment, without old ones and those of stolen skills.</summary>
    private readonly List<Use> uses = [];

    /// <summary>Called in each frame.</summary>
    public void Update()
    {
        FindUses();
        for (var i = reported.Count - 1; i >= 0; i--)
        {
            var use = reported[i];
            if (uses.Contains(use)) continue;
            reported.RemoveAt(i);
            if (!IsOld(use.tick)) skills.battle.host.server.OnSkillReverted(use.owner, use.tick, use.slotIndex);
        }
        foreach (var use in uses)
        {
            if (reported.Contains(use)) continue;
            reported.Add(use);
            skills.battle.host.server.OnSkillUsed(use.owner, use.tick, use.slotIndex);
        }
    }

    private void FindUses()
    {
        uses.Clear();
        foreach (var used in skills.history.all)
        {
            if (IsOld(used.tick)) break;
            var item = skills.GetItem(used.item);
            if (item.owner.isLocalNotBot && !item.values.isOverrideSkill) uses.Add(new(item.owner, used.tick, item.values.slotIndex));
        }
    }

    private bool IsOld(int tick) => skills.battle.tick - tick >= TickTimeout;

    private readonly record struct Use(Player owner, int tick, int slotIndex);
}
