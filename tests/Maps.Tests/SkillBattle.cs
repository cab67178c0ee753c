using VL2.Database.EnergySkills;
using VL2.Gameplay;
using Network = VL2.Gameplay.Modules.Network;

namespace Maps.Tests;

/// <summary>A small battle in which a skill is cast. It's only played as far as a comparison needs.</summary>
internal abstract class SkillBattle
{
    private const int Looks = 120, TicksPerLook = 6;

    protected readonly Battle battle = new(SkillDemoScript.CreateMatch());
    private readonly List<ulong> seen = [];

    /// <summary>Compares both battles at regular intervals.</summary>
    public bool IsSameAs(SkillBattle other) => Enumerable.Range(0, Looks).All(look => See(look) == other.See(look));

    /// <summary>Does what is due before a tick.</summary>
    protected abstract void Act(int tick);

    /// <returns>A hash of everything that skills can change, including positions and cooldowns.</returns>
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

/// <summary>Casts a skill in the same way as the demonstration that players can watch.</summary>
internal sealed class SkillDemonstration : SkillBattle
{
    private readonly SkillDemoScript script;

    public SkillDemonstration(SkillData skill)
    {
        battle.Load();
        battle.Start();
        battle.AdvanceTick();
        script = new(battle, new() { skillDescription = new() { skillResource = skill } });
        script.Begin();
    }

    protected override void Act(int tick) => script.Advance(tick * Network.Module.ONE_TICK_TIME, (tick + 1) * Network.Module.ONE_TICK_TIME);
}
