using VL2.Database;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles.Skills;

/// <summary>A small match in which the first player casts a skill on one building, and no units are produced.</summary>
internal static class TestBuildingSkill
{
    public const float Duration = 10;

    /// <summary>Loads houses with 20 units at 0 and 3 and with 10 at 1, and a tower with 10 at 2. The first player owns 0 and 3.</summary>
    public static Battle Load(params SkillModificatorInfoBase[] effects) => Load(_ => { }, effects);

    public static Battle Load(Action<TestMatch> setUp, params SkillModificatorInfoBase[] effects)
    {
        var match = new TestMatch { skills = [Card(effects)] };
        match.ChangeBuildings(building => building.increaseTime = 0);
        setUp(match);
        return match.Add(0, 0, 1, 20, level: 3).Add(600, 0, 2, 10).Add(600, 600, 2, 10, PointInfo.Type.Tower, level: 2).Add(0, 300, 1, 20).Load();
    }

    public static SlotSkillInfo Card(params SkillModificatorInfoBase[] effects)
        => TestSkill.Card(new SkillPointsFilter { inRange = 50, oneNearest = true }, Duration, effects);

    public static PointInfo Cast(Battle battle, int target)
    {
        var point = battle.gameplay.points[target];
        TestSkill.Cast(battle.players.players[0], point.position);
        battle.Run(1);
        return point;
    }

    /// <summary>Waits until the skill has ended.</summary>
    public static void End(Battle battle) => TestMarch.Advance(battle, Duration + 1);

    /// <summary>Lets units of this number attack the building as if they had marched there.</summary>
    public static void Attack(PointInfo point, int player, float count)
        => point.fight.Strike(new SkillHit(point.battle.players.players[player], count));

    public static SkillPointsFilter BuildingsOf(PlayersModule.PlayersFilter owner) => new() { ownerFilter = owner };
}
