using VL2.Gameplay;
using static Simulation.Tests.Battles.TestBattle;
using static VL2.Gameplay.Battle.Results;

namespace Simulation.Tests.Battles;

public class PlayerOutcomeTests
{
    [Fact]
    public void ADefeatedPlayerLosesEverythingToTheNeutralSide()
    {
        var battle = Load();
        var heard = battle.Listen();
        var player = battle.players.players[0];
        player.MoveUnits([battle.gameplay.points[0]], battle.gameplay.points[1], 0.5f);
        battle.Run(3);

        player.Defeat(DefeatStatus.Lose);
        Assert.Equal(battle.players.neutral, battle.gameplay.points[0].owner);
        var group = battle.units.GetGroup(battle.currentState.lists.value.groups.first);
        Assert.Equal((5, battle.players.neutral), (group.values.count, group.owner));
        Assert.Equal((0, 0), (player.values.army.currentUnitsCount, player.values.army.currentUnitsMaxCount));

        battle.Run(TicksOfASecond - 1);
        Assert.Empty(heard);
        battle.Run(1);
        Assert.Equal(["defeat"], heard);
    }

    [Fact]
    public void SurrenderedPlayerLosesBuildingsAfterOneSecond()
    {
        var battle = Load();
        var heard = battle.Listen();
        var player = battle.players.players[0];

        player.Defeat(DefeatStatus.Surrender);
        Assert.Equal(["defeat"], heard);
        battle.Run(TicksOfASecond - 1);
        Assert.Equal(player, battle.gameplay.points[0].owner);
        battle.Run(1);
        Assert.Equal(battle.players.neutral, battle.gameplay.points[0].owner);
        Assert.Equal(["defeat"], heard);
    }

    [Fact]
    public void LaterDefeatDoesntRevokeVictory()
    {
        var battle = Load();
        var heard = battle.Listen();
        var player = battle.players.players[0];

        player.Victory();
        player.Defeat(DefeatStatus.Disconnect);
        battle.Run(TicksOfASecond);
        Assert.Equal(player, battle.gameplay.points[0].owner);
        Assert.True(player.values.winner);
        Assert.Equal(DefeatStatus.Disconnect, player.status.defeatStatus);
        Assert.Equal(["victory"], heard);
    }

    [Fact]
    public void OutcomeIsReportedOnlyOnMachineOfThatPlayer()
    {
        var (first, second) = (Load(localUser: 1), Load(localUser: 2));
        var (heardByFirst, heardBySecond) = (first.Listen(), second.Listen());
        foreach (var battle in new[] { first, second })
        {
            battle.players.players[1].Defeat(DefeatStatus.Lose);
            battle.Run(TicksOfASecond + 1);
        }
        Assert.Empty(heardByFirst);
        Assert.Equal(["defeat"], heardBySecond);
        Assert.Null(first.currentState.FindDifference(second.currentState));
    }

    private static Battle Load(long localUser = 1)
    {
        var match = new TestMatch { isMultiplayer = true, playersCount = 3, host = { localPlayers = new TestProfile(localUser) } };
        var battle = match.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Load();
        battle.session.OnSyncedTill(1000); // no client is late
        return battle;
    }
}
