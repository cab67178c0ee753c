using VL2.Gameplay;
using static VL2.Gameplay.Battle.Results;

namespace Simulation.Tests.Battles;

public class PlayerOutcomeTests
{
    private const int TicksOfASecond = 31;
    private readonly List<string> reports = [];

    [Fact]
    public void ADefeatedPlayerLosesEverythingToTheNeutralSide()
    {
        var battle = Load(isMultiplayer: true);
        var player = battle.players.players[0];
        player.MoveUnits([battle.gameplay.points[0]], battle.gameplay.points[1], 0.5f);
        Run(battle, 3);

        player.Defeat(DefeatStatus.Lose);
        Assert.Equal(battle.players.neutral, battle.gameplay.points[0].owner);
        var group = battle.units.GetGroup(battle.currentState.lists.value.groups.first);
        Assert.Equal((5, battle.players.neutral), (group.values.count, group.owner));
        Assert.Equal((0, 0), (player.values.currentUnitsCount, player.values.currentUnitsMaxCount));

        Run(battle, TicksOfASecond - 1);
        Assert.Empty(reports);
        Run(battle, 1);
        Assert.Equal(["defeat"], reports);
    }

    [Fact]
    public void WhoGivesUpKeepsTheirBuildingsForAMoment()
    {
        var battle = Load(isMultiplayer: true);
        var player = battle.players.players[0];

        player.Defeat(DefeatStatus.Surrender);
        Assert.Equal(["defeat"], reports);
        Run(battle, TicksOfASecond - 1);
        Assert.Equal(player, battle.gameplay.points[0].owner);
        Run(battle, 1);
        Assert.Equal(battle.players.neutral, battle.gameplay.points[0].owner);
        Assert.Equal(["defeat"], reports);
    }

    [Fact]
    public void AVictoryStandsWhateverComesAfterIt()
    {
        var battle = Load(isMultiplayer: true);
        var player = battle.players.players[0];

        player.Victory(false, false);
        player.Defeat(DefeatStatus.Disconnect);
        Run(battle, TicksOfASecond);
        Assert.Equal(player, battle.gameplay.points[0].owner);
        Assert.True(player.values.winner);
        Assert.Equal(DefeatStatus.Disconnect, player.defeatStatus);
        Assert.Equal(["victory"], reports);
    }

    [Fact]
    public void OnlyResultsOfThePeopleHereAreReportedAndTheMatchIsTheSameEverywhere()
    {
        var mine = Load(isMultiplayer: true);
        var theirs = Load(isMultiplayer: false);
        foreach (var battle in new[] { mine, theirs })
        {
            battle.players.players[1].Defeat(DefeatStatus.Lose);
            Run(battle, TicksOfASecond + 1);
        }
        Assert.Empty(reports);
        Assert.Null(mine.currentState.FindDifference(theirs.currentState));
    }

    private Battle Load(bool isMultiplayer)
    {
        var battle = new TestMatch { isMultiplayer = isMultiplayer, playersCount = 3 }.Add(0, 0, 1, 10).Add(600, 0, 2, 10).Add(0, 600, 3, 10).Load();
        battle.onDefeat += channel => reports.Add("defeat");
        battle.onVictory += channel => reports.Add("victory");
        return battle;
    }

    private static void Run(Battle battle, int ticks)
    {
        for (var i = 0; i < ticks; i++) battle.AdvanceTick();
    }
}
