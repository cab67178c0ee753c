using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.Skills.TestSkill;
using static Simulation.Tests.Battles.TestMarch;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Two small armies walk to each other's building. They meet halfway, 4.4 seconds after they have left.</summary>
internal sealed class TestMeeting
{
    public readonly Battle battle;
    public readonly UnitGroup own;
    public readonly UnitGroup foreign;

    /// <param name="castAt">Seconds until the first player casts a skill on their own army.</param>
    public TestMeeting(SkillModificatorInfoBase effect, float castAt = 3, float duration = 20)
    {
        var card = Card(new SkillUnitsFilter { ownerFilter = PlayersModule.PlayersFilter.Me }, duration, effect);
        battle = new TestMatch { skills = [card] }.Add(-500, 0, 1, 20).Add(500, 0, 2, 20).Load();
        (own, foreign) = (Send(battle, 5), Send(battle, 5, 1, 0));
        Advance(battle, castAt);
        Cast(player, default);
        battle.AdvanceTick();
    }

    public Player player => battle.players.players[0];

    public static SkillUnitsFilter Enemies(float range) => new() { inRange = range, ownerFilter = PlayersModule.PlayersFilter.Enemies };

    public static int CountDead(UnitGroup group) => Units(group).Count(unit => unit.values.isDead);
}
