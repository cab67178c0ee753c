/*
 * Checks fight.Strike, which applies a skill's hit to a building without units marching there.
 * Load prepares the battle, a SkillHit describes who strikes and how, and the tests read the
 * garrison, the owner and the statistics afterwards. The outcome depends on the kind of hit and on
 * whether the striking player owns the building.
 */
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using Key = VL2.Gameplay.PlayerStatistic.Key;

namespace Simulation.Tests.Battles;

/// <summary>Skills hit a house of the second player, with ten soldiers behind walls twice as strong as usual.</summary>
public class SkillHitTests
{
    /// <summary>
    /// Walls halve the fighters: 4 kill 2, and 30 spend 20 on the defenders and capture with 10.
    /// With defence = 1 the walls do not count, so 4 kill 4. Robbers and rocks never capture here,
    /// and a rock also hurts its own player's house, where fighters reinforce it.
    /// </summary>
    [Theory]
    [InlineData("fighters", 0, 4, 8, 1)]
    [InlineData("fighters", 0, 30, 10, 0)]
    [InlineData("fighters", 1, 4, 14, 1)]
    [InlineData("fighters inside the walls", 0, 4, 6, 1)]
    [InlineData("robbers", 0, 30, 0, 1)]
    [InlineData("a rock", 0, 3, 7, 1)]
    [InlineData("a rock", 1, 3, 7, 1)]
    [InlineData("a rock", 1, 30, 0, 1)]
    public void SkillHitKillsCapturesOrReinforces(string what, int attacker, int count, float left, int owner)
    {
        var (battle, point) = Load();
        var player = battle.players.players[attacker];
        point.fight.Strike(what switch
        {
            "a rock" => SkillHit.Crush(player, count),
            "robbers" => new(player, count) { onlyKills = true },
            "fighters inside the walls" => new(player, count) { defence = 1 },
            _ => new(player, count),
        });
        Assert.Equal((left, owner), (point.garrison.value, point.owner.index));
    }

    [Fact]
    public void SkillHitOfDefeatedPlayerMakesBuildingNeutral()
    {
        var (battle, point) = Load();
        battle.players.players[0].values.dead = true;
        point.fight.Strike(new(battle.players.players[0], 30));
        // The 30 fighters win, but a dead player cannot own the building, so it goes to neutral.
        Assert.Equal(battle.players.neutral, point.owner);
    }

    [Fact]
    public void SkillHitCausesLossesOnlyForDefender()
    {
        var (battle, point) = Load();
        var (attacker, defender) = (battle.players.players[0], battle.players.players[1]);
        // Six fighters kill 3 behind the double walls. Their own loss is not counted as an attack
        // loss, and the defender gains no morale.
        point.fight.Strike(new(attacker, 6));
        Assert.Equal((3, 3), (attacker.stats.Get(Key.UnitsKilledByPlayerSkills), defender.stats.Get(Key.UnitsDeadBySkills)));
        Assert.Equal((0, 0), (attacker.stats.Get(Key.UnitsDeadByAttack), defender.morale.moralePoints));
    }

    private static (Battle, PointInfo) Load()
    {
        var match = new TestMatch();
        match.ChangeBuildings(building => (building.increaseTime, building.shieldCoefficient) = (0, 2));
        var battle = match.Add(0, 0, 1, 5).Add(300, 0, 2, 10).Load();
        return (battle, battle.gameplay.points[1]);
    }
}
