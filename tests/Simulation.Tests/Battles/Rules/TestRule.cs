using VL2.Database;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;

namespace Simulation.Tests.Battles.Rules;

/// <summary>
/// A small match for rules that only apply to the first player: a house, a tower and a forge against one house, and a neutral house.
/// </summary>
internal static class TestRule
{
    public const int House = 0, Tower = 1, Forge = 2, Enemy = 3, Free = 4;

    public static TestMatch Match(params CustomRule[] rules) => new TestMatch { rules = rules }
        .Add(-500, 0, 1, 20).Add(-500, 100, 1, 20, PointInfo.Type.Tower).Add(-500, 400, 1, 20, PointInfo.Type.Smithy)
        .Add(500, 0, 2, 20).Add(500, 400, 0, 20);

    public static Battle Start(params CustomRule[] rules) => Match(rules).Load();

    /// <summary>Measures the same value in a match without the rule and in one with it.</summary>
    public static void AssertChanges(CustomRule rule, Func<Battle, float> measure, float without, float with)
    {
        Assert.Equal(without, measure(Start()), 0.1f);
        Assert.Equal(with, measure(Start(rule)), 0.1f);
    }

    public static Player Me(this Battle battle) => battle.players.players[0];

    public static Player Other(this Battle battle) => battle.players.players[1];

    public static PointInfo Point(this Battle battle, int index) => battle.gameplay.points[index];
}
