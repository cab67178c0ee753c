using VL2.Gameplay;
using static VL2.Gameplay.GenericMoraleChangeSource;

namespace Simulation.Tests.Battles;

public class MoraleTests
{
    [Fact]
    public void MoraleStaysBetweenItsLimits()
    {
        var match = CreateMatch();
        match.parameters.morale.maxValue = 300;
        match.parameters.morale.defaultPointsIncreaseMultiplier = 2;
        var player = match.Load().players.players[0];
        Assert.False(player.morale.SubtractMoralePoints(1, Generic));
        Assert.True(player.morale.AddMoralePoints(50, Generic, resetCooldown: true));
        Assert.Equal((100, 1), (player.morale.moralePoints, player.values.morale.currentMoraleIndex));
        Assert.True(player.morale.AddMoralePoints(200, Generic, resetCooldown: true));
        Assert.False(player.morale.AddMoralePoints(1, Generic, resetCooldown: true));
        Assert.Equal((300, 2), (player.morale.moralePoints, player.values.morale.currentMoraleIndex));
        Assert.Equal(2, player.stats.Get(PlayerStatistic.Key.MoraleAddStar));
    }

    [Fact]
    public void MoraleFallsByItselfSomeTimeAfterTheLastGain()
    {
        var battle = CreateMatch().Load();
        var player = battle.players.players[0];
        player.morale.AddMoralePoints(150, Generic, resetCooldown: true);
        Advance(10);
        Assert.Equal(150, player.morale.moralePoints);
        Advance(3);
        Assert.Equal(147, player.morale.moralePoints);

        void Advance(float seconds)
        {
            for (var end = battle.time.GetBattleTime() + seconds; battle.time.GetBattleTime() < end;) battle.AdvanceTick();
        }
    }

    [Fact]
    public void FrozenMoraleChangesOnlyIfStatusIsIgnored()
    {
        var player = CreateMatch().Load().players.players[0];
        player.morale.moraleStatus = MoraleStatus.Frozen;
        player.morale.AddMoralePoints(150, Generic, resetCooldown: true);
        Assert.Equal((0, 0), (player.morale.moralePoints, player.values.morale.currentMoraleIndex));
        player.morale.SetMoralePoints(150, Generic, ignoreMoraleStatus: true);
        Assert.Equal((150, 1), (player.morale.moralePoints, player.values.morale.currentMoraleIndex));
        Assert.Equal(MoraleStatus.Frozen, player.morale.moraleStatus);
    }

    [Theory]
    [InlineData(0, 6, 50)]
    [InlineData(2, 12, 46)]
    public void CaptureRaisesAttackersMoraleAndLowersDefenders(int owner, int winner, int loser)
    {
        var match = CreateMatch().Add(0, 500, owner, 5);
        match.ChangeBuildings(building
            => (building.moraleCatchNeutralPoints, building.moraleCatchEnemyPoints, building.moraleLostPoints) = (6, 12, 4));
        var battle = match.Load();
        battle.players.players[1].morale.AddMoralePoints(50, Generic, resetCooldown: true);
        battle.Take(2, 0);
        Assert.Equal([winner, loser], battle.players.players.Select(player => player.morale.moralePoints));
    }

    [Fact]
    public void MoraleThatIsSavedUpBuysBonuses()
    {
        var player = CreateMatch(new() { manualMorale = true }).Load().players.players[0];
        Assert.False(player.morale.AddMoralePoints(10, Generic, resetCooldown: true));
        player.morale.SubtractMoralePoints(5, Generic);
        player.UpgradeManualMorale((ManualMoraleParameterType)99);
        Assert.Equal((0, 15), (player.morale.moralePoints, player.values.manualMorale.points));

        player.UpgradeManualMorale(ManualMoraleParameterType.Attack);
        Assert.Equal((1.01f, 10), (player.strength.GetDamageCoefficient(), player.values.manualMorale.points));
        Assert.Equal(11, player.manualMorale.GetManualMoraleCost(ManualMoraleParameterType.Attack));
        player.UpgradeManualMorale(ManualMoraleParameterType.Attack);
        Assert.Equal((1.01f, 10), (player.strength.GetDamageCoefficient(), player.values.manualMorale.points));
    }

    [Fact]
    public void WithoutLevelsMoraleChangesNothing()
    {
        var battle = new Battle(CreateMatch().CreateSetup() with { morale = null });
        battle.Load();
        var player = battle.players.players[0];
        player.morale.AddMoralePoints(150, Generic, resetCooldown: true);
        Assert.Equal((150, 0, 1), (player.morale.moralePoints, player.values.morale.currentMoraleIndex, player.strength.GetDamageCoefficient()));
    }

    private static TestMatch CreateMatch(BattleStartParameters parameters = default)
        => new TestMatch { startParameters = parameters }.Add(-500, 0, 1, 10).Add(500, 0, 2, 10);
}
