using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.EnergySkills.Filters;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay;
using VL2.Gameplay.Modules;

namespace Simulation.Tests.Battles.Skills;

/// <summary>Morale levels begin at 0, 100 and 250 points. The maximum is 300.</summary>
public class MoraleEffectTests
{
    private const int Seconds = 31; // in ticks

    /// <summary>The end of a temporary effect isn't a loss, which a rule could reduce.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(0.5f)]
    public void FullMoraleEndsWithLastSkillAndRestoresOldMorale(float decreaseFactor)
    {
        var (battle, player) = Load([new Morale { decreaseFactor = decreaseFactor }], Card(new PlayersAllMorale(), 2),
            Card(new PlayersAllMorale(), 3));
        player.morale.SetMoralePoints(50, GenericMoraleChangeSource.Generic);
        Cast(battle, 1);
        Cast(battle, 0);
        player.morale.SubtractMoralePoints(100, GenericMoraleChangeSource.Generic);
        Assert.Equal(300, player.morale.moralePoints);
        battle.Run(5 * Seconds / 2);
        Assert.Equal(300, player.morale.moralePoints);
        battle.Run(Seconds);
        Assert.Equal((50, 0, MoraleStatus.None), (player.morale.moralePoints, player.values.morale.minMoraleValue, player.morale.moraleStatus));
    }

    /// <summary>Temporary morale is taken back even during full morale, which hides the change.</summary>
    [Theory]
    [InlineData(false, 250)]
    [InlineData(true, 300)]
    public void TemporaryMoraleIsTakenBackOnce(bool isFullAtTheEnd, float highest)
    {
        var (battle, player) = Load(Card(new PlayersTemporaryIncreaseMorale(), 2), Card(new PlayersAllMorale(), 2));
        player.morale.SetMoralePoints(100, GenericMoraleChangeSource.Generic);
        Cast(battle, 0);
        battle.Run(Seconds);
        var saved = battle.SaveState();
        for (var i = 0; i < 2; i++)
        {
            if (isFullAtTheEnd) Cast(battle, 1);
            Assert.Equal(highest, player.morale.moralePoints);
            battle.Run(4 * Seconds);
            Assert.Equal(100, player.morale.moralePoints);
            battle.RestoreState(saved);
        }
    }

    /// <summary>Afterwards everyone has the same morale, including players whose losses are reduced.</summary>
    [Theory]
    [InlineData(PlayersAverageMorale.AverageType.Points, 0, 100, 50)]
    [InlineData(PlayersAverageMorale.AverageType.Points, 100, 250, 175)]
    [InlineData(PlayersAverageMorale.AverageType.Stars, 0, 250, 100)]
    public void PlayersAverageMoraleEqualisesMorale(PlayersAverageMorale.AverageType type, float first, float second, float expected)
    {
        var (battle, player) = Load([new Morale { decreaseFactor = 0.5f }], Card(new PlayersAverageMorale { averageType = type }, 1));
        var other = battle.players.players[1];
        player.morale.SetMoralePoints(first, GenericMoraleChangeSource.Generic);
        other.morale.SetMoralePoints(second, GenericMoraleChangeSource.Generic);
        Cast(battle, 0);
        Assert.Equal((expected, expected), (player.morale.moralePoints, other.morale.moralePoints));
    }

    [Fact]
    public void MoraleStaysFrozenUntilLastFreezeEnds()
    {
        var (battle, player) = Load(Card(new PlayersFreezeMorale(), 2), Card(new PlayersFreezeMorale(), 1),
            Card(new PlayersIncreaseMorale { increaseLevel = 1 }, 1));
        Cast(battle, 0);
        Cast(battle, 1);
        battle.Run(3 * Seconds / 2);
        Assert.False(TryToRaise(player));
        Cast(battle, 2); // also works on a frozen player
        Assert.Equal(100, player.morale.moralePoints);
        battle.Run(Seconds);
        Assert.True(TryToRaise(player));

        static bool TryToRaise(Player player)
        {
            var before = player.morale.moralePoints;
            player.morale.AddMoralePoints(10, GenericMoraleChangeSource.Generic, resetCooldown: true);
            return player.morale.moralePoints > before;
        }
    }

    [Fact]
    public void AHeroCanBeginWithMoraleAndNeverLoseIt()
    {
        var (_, player) = Load(Card(new PlayersIncreaseMorale { lowMoraleEdge = 1, giveMoraleOnStart = 0 }, 1));
        player.morale.SubtractMoralePoints(1000, GenericMoraleChangeSource.Generic);
        Assert.Equal(100, player.morale.moralePoints);
    }

    /// <summary>A card that gives a morale level at the start takes nothing from players who already have more.</summary>
    [Theory]
    [InlineData(30, 100)]
    [InlineData(150, 150)]
    public void StartMoraleOfCardNeverLowersMorale(float before, float expected)
    {
        var match = new TestMatch { skills = [Card(new PlayersIncreaseMorale { giveMoraleOnStart = 1 }, 1)] }.Add(-500, 0, 1, 10).Add(500, 0, 2, 10);
        match.rules = [new MoraleOnStart { moralePoints = before }];
        Assert.Equal(expected, match.Load().players.players[0].morale.moralePoints);
    }

    private static SlotSkillInfo Card(SkillModificatorInfoBase effect, float duration)
        => TestSkill.Card(new SkillPlayersFilter { playerFilter = PlayersModule.PlayersFilter.All }, duration, effect);

    private static (Battle, Player) Load(params SlotSkillInfo[] cards) => Load(rules: [], cards);

    private static (Battle, Player) Load(CustomRule[] rules, params SlotSkillInfo[] cards)
    {
        var match = new TestMatch { skills = cards, rules = rules }.Add(-500, 0, 1, 10).Add(500, 0, 2, 10);
        match.parameters.morale.maxValue = 300;
        var battle = match.Load();
        return (battle, battle.players.players[0]);
    }

    private static void Cast(Battle battle, int slot)
    {
        var player = battle.players.players[0];
        player.SetEnergyLevel(50);
        player.ActivateSkillElement(slot, 0, default);
        battle.Run(1);
    }
}
