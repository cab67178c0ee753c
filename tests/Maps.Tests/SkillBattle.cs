using VL2.Database.EnergySkills;
using VL2.Gameplay;
using Network = VL2.Gameplay.Modules.Network;

namespace Maps.Tests;

/// <summary>A small battle in which somebody casts a skill. It is played only as far as somebody looks.</summary>
internal abstract class SkillBattle
{
    private const int Looks = 120, TicksPerLook = 6;

    protected readonly Battle battle = new(SkillPlot.CreateMatch());
    private readonly List<ulong> seen = [];

    /// <summary>Looks at both battles again and again.</summary>
    public bool IsSameAs(SkillBattle other) => Enumerable.Range(0, Looks).All(look => See(look) == other.See(look));

    /// <summary>Does what is due before a tick.</summary>
    protected abstract void Act(int tick);

    /// <returns>A hash of all that skills change, of where they lie, and of when they are ready again.</returns>
    private ulong See(int look)
    {
        while (seen.Count <= look)
        {
            for (var i = 0; i < TicksPerLook; i++)
            {
                Act((seen.Count * TicksPerLook) + i);
                battle.AdvanceTick();
            }
            var state = battle.currentState;
            seen.Add(state.skills.AddTo(state.effectLinks.AddTo(state.units.AddTo(state.points.AddTo(state.players.AddTo(0))))));
        }
        return seen[look];
    }
}

/// <summary>Casts a skill as players are shown what it does.</summary>
internal sealed class SkillShow : SkillBattle
{
    private readonly SkillPlot plot;

    public SkillShow(SkillData skill)
    {
        battle.Load();
        battle.Start();
        battle.AdvanceTick();
        plot = new(battle, new() { skillDescription = new() { skillResource = skill } });
        plot.Begin();
    }

    protected override void Act(int tick) => plot.Advance(tick * Network.Module.ONE_TICK_TIME, (tick + 1) * Network.Module.ONE_TICK_TIME);
}
