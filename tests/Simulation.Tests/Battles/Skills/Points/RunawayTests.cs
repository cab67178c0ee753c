/*
 * Checks which units walk away from a struck building, and where to. Load builds a map of four
 * buildings, the skill is cast at the origin where building 0 stands, and the battle then runs for
 * a while. The groups under way are reduced to one line of text that names owner, destination and
 * number, so a single comparison covers all three. The last test covers an effect that finds no
 * destination at all.
 */
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.Units;
using static Simulation.Tests.Battles.TestMarch;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Units leave building 0 of the second player because of the first player's skill. Each further building is farther away.</summary>
public class RunawayTests
{
    /// <summary>Effects, and the groups that leave within 1.7 seconds, as "owner to building: number".</summary>
    public static TheoryData<SkillPointModificatorInfoBase, PointType, string> effects => new()
    {
        { new PointsDefector { defectorsPercent = 20 }, PointType.House, "player 0 to 2: 4" },
        { new PointsDefector { defectorsPercent = 1, runToFilter = PlayersModule.PlayersFilter.Enemies }, PointType.House, "player 0 to 1: 1" },
        { new PointsDefector { runToFilter = PlayersModule.PlayersFilter.Neutral }, PointType.House, "" },
        { new PointsDefector2 { sendUnitsPerSecond = 2 }, PointType.Tower, "player 0 to 2: 3" },
        { new PointsDefector2 { sendUnitsPerSecond = 2 }, PointType.House, "player 0 to 2: 1" },
        { new PointsPanic { maxPoints = 2, panicPercent = 50 }, PointType.House, "player 1 to 1: 5, player 1 to 2: 5" },
        { new PointsPanic { maxPoints = 9, runToFilter = PlayersModule.PlayersFilter.Me, panicPercent = 50 }, PointType.House, "player 1 to 1: 10" },
        { new PointsPanic { maxPoints = 1, chanceToNeutral = 1 }, PointType.House, "skeletons to 1: 20" },
    };

    [Theory]
    [MemberData(nameof(effects))]
    public void UnitsRunToTheNearestBuilding(SkillPointModificatorInfoBase effect, PointType type, string expected)
    {
        var battle = Load(effect, type);
        // The default position is the origin, so the nearest building to the cast is building 0.
        TestSkill.Cast(battle.players.players[0], default);
        Advance(battle, 1.7f);
        // Groups with the same owner and destination are added up, since an effect may send its
        // units in several groups. The keys keep the order in which they first occur, so the
        // expected text depends on the order of the groups.
        var runaways = Groups(battle).GroupBy(group => $"{Name(group)} to {group.toPoint.index}", group => group.values.needCount);
        Assert.Equal(expected, string.Join(", ", runaways.Select(groups => $"{groups.Key}: {groups.Sum()}")));
    }

    [Fact]
    public void PanicWithoutAnyRefugeCostsNothing()
    {
        // Each building here belongs to one of the two players, so the Neutral filter matches
        // none.
        var battle = Load(new PointsPanic { maxPoints = 3, runToFilter = PlayersModule.PlayersFilter.Neutral });
        var player = battle.players.players[0];
        TestSkill.Cast(player, default);
        battle.Run(1);
        // The upper bound leaves room for a small change of energy during the tick.
        Assert.InRange(player.energy.skillEnergy, 50, 51);
    }

    /// <summary>Loads a house that produces one unit per second.</summary>
    private static Battle Load(SkillPointModificatorInfoBase effect, PointType type = PointType.House)
        => new TestMatch { skills = [TestSkill.Card(new SkillPointsFilter { inRange = 100, oneNearest = true }, 10, effect)] }
            .Add(0, 0, 2, 20, type).Add(400, 0, 2, 20).Add(900, 300, 1, 20).Add(-1500, 0, 1, 20).Load();

    private static string Name(UnitGroup group)
        => group.owner.info.isNeutral && group.HasFlag(UnitGroup.GroupFlags.IsSkeleton) ? "skeletons" : $"player {group.owner.index}";
}
