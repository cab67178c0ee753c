/*
 * Checks who takes part in a match and what is recorded about them: the order of seats, relations
 * within and between teams, the difficulty of bots, local control, and counts of units and
 * buildings. Tests about seats and relations use Match, which gives four seats but a single
 * building, enough because they load the battle and read it without advancing time. Tests about
 * buildings and units place their own buildings. Building owners are numbered from 1 in Add,
 * whereas players are indexed from 0.
 */
using VL2.Database;
using VL2.Database.CustomRules;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Gameplay.Modules;
using VL2.Gameplay.Modules.AI;
using VL2.Managers;
using static VL2.Gameplay.Modules.PlayersModule;

namespace Simulation.Tests.Battles;

public class PlayersTests
{
    /// <summary>
    /// Four seats take the indexes 0 to 3, so the neutral side is 4 and the spectator 5. In COOP
    /// the teams alternate, which makes seats 0 and 2 partners; in FFA every seat is a team of its
    /// own.
    /// </summary>
    [Theory]
    [InlineData(Mode.FFA, new[] { Team.Team1, Team.Team2, Team.Team3, Team.Team4 })]
    [InlineData(Mode.COOP, new[] { Team.Team1, Team.Team2, Team.Team1, Team.Team2 })]
    public void AllPlayersListsSeatsThenNeutralThenSpectator(Mode mode, Team[] teams)
    {
        var players = Match(mode).Load().players;

        Assert.Equal([0, 1, 2, 3, 4, 5], players.allPlayers.Select(player => player.index));
        Assert.Equal(players.allPlayers, Enumerable.Range(0, 6).Select(players.GetByIndex));
        Assert.Null(players.GetByIndex(-1));
        Assert.Equal([.. players.players, players.neutral, players.spectator], players.allPlayers);
        Assert.Equal(teams, players.players.Select(player => player.team));
        // The value of Team1 is 1 while the array of teams starts at 0, hence the subtraction. The
        // sum of lengths then shows that no player is listed twice.
        Assert.All(players.players, player => Assert.Contains(player, players.teams[(int)player.team - 1]));
        Assert.Equal(players.players.Length, players.teams.Sum(team => team.Length));
    }

    // Each digit stands for one player: the first, their enemy, their partner in a team, another enemy, the neutral side.
    [Theory]
    [InlineData(PlayersFilter.All, "11111", "11111")]
    [InlineData(PlayersFilter.Me, "10000", "10000")]
    [InlineData(PlayersFilter.AlliesAndMe, "10000", "10100")]
    [InlineData(PlayersFilter.Allies, "00000", "00100")]
    [InlineData(PlayersFilter.Enemies, "01110", "01010")]
    [InlineData(PlayersFilter.Neutral, "00001", "00001")]
    [InlineData(PlayersFilter.EnemiesAndNeutral, "01111", "01011")]
    [InlineData(PlayersFilter.AllExceptMe, "01111", "01111")]
    [InlineData(PlayersFilter.AllExceptAllies, "11111", "11011")]
    public void PlayersFilterMatchesRelationsBetweenPlayers(PlayersFilter filter, string alone, string inTeams)
    {
        Assert.Equal(alone, Pick(Match(Mode.FFA).Load().players));
        Assert.Equal(inTeams, Pick(Match(Mode.COOP).Load().players));

        // The digit at position i tells whether player i passes the filter as seen from player 0;
        // Take(5) leaves out the spectator. For example, Allies in COOP gives 00100, since seat 2
        // is a partner and the player is not their own ally. For the same reason AllExceptAllies
        // keeps the player: 11011.
        string Pick(PlayersModule players) => string.Concat(players.allPlayers.Take(5)
            .Select(player => players.CompareMyRelations(player, players.players[0], filter) ? '1' : '0'));
    }

    /// <summary>
    /// Without a partner the result is the player themselves, index 0, and not null. Callers can't
    /// take a non-null result as proof that there is a partner.
    /// </summary>
    [Theory]
    [InlineData(Mode.FFA, 0)]
    [InlineData(Mode.COOP, 2)]
    public void GetFirstAllyReturnsPartnerOnlyInTeams(Mode mode, int ally)
    {
        var players = Match(mode).Load().players;
        Assert.Equal(ally, players.GetFirstAlly(players.players[0])?.index);
    }

    /// <summary>Even in an easy match a map can have a strong or a special opponent, and friends can change the difficulty in the campaign.</summary>
    [Theory]
    [InlineData(AIComplexity.Any, false, 0, 1)]
    [InlineData(AIComplexity.Hard, false, 0, 2)]
    [InlineData(AIComplexity.Hard, true, 0, 3)]
    [InlineData(AIComplexity.Hard, true, 1, 1)]
    [InlineData(AIComplexity.Any, false, 0, 2, true)]
    public void BotDifficultyIsThatOfMatchUnlessOverridden(AIComplexity ofSeat, bool hasOwn, int agreed, int expected,
        bool isHelped = false)
    {
        // Sources of difficulty from strongest to weakest: the number agreed for the match, the
        // seat's own opponent, the seat's complexity, then that of the match. Row four has the
        // first three and gets opponent 1, the agreed one. The campaign rule below asks for a hard
        // opponent, but counts only when isCampaign is set: the first and the last row differ in
        // nothing else and give 1 and 2.
        var match = Match(Mode.FFA);
        match.rules = [new AICampaignComplexity { complexity = AIComplexity.Hard }];
        var setup = match.CreateSetup() with { isCampaign = isHelped };
        // The third opponent has no complexity, so the test can tell that it was found through the
        // seat and not by difficulty.
        AITamselComplexityInfo[] opponents = [new() { id = 1, complexity = AIComplexity.Easy }, new() { id = 2, complexity = AIComplexity.Hard },
            new() { id = 3 }];
        setup.mapHeader.aiAlgorithm = Algorithm.Tamsel;
        setup.mapHeader.players![1].easyComplexityInfo = new() { aiComplexity = ofSeat, aiComplexityInfo = hasOwn ? opponents[2] : null };
        setup.matchingResult.connectedPlayers[1].isBot = true;
        setup.matchingResult.connectedPlayers[1].botConfigId = agreed;
        var battle = new Battle(setup with { aiComplexities = opponents });
        battle.Load();
        // Seat 1 is the only bot, so the other seats must stay without an opponent. Expected
        // numbers are ids, which start at 1, unlike the array.
        Assert.Equal([null, opponents[expected - 1], null, null], battle.players.players.Select(player => player.aiComplexityInfo));
    }

    /// <summary>Spectators control nobody, even if they also play in the same match on another machine.</summary>
    [Fact]
    public void SpectatorsControlNoPlayer()
    {
        var setup = Match(Mode.FFA).CreateSetup();
        // User 9 is entered both as a spectator and in seat 1, and is also the local profile. The
        // role of spectator must win, otherwise seat 1 would be local too.
        setup.matchingResult.spectators = [new() { id = 9 }];
        setup.matchingResult.connectedPlayers[1].user.id = 9;
        var battle = new Battle(setup, new() { localPlayers = new TestProfile(9) });
        battle.Load();
        Assert.Equal([battle.players.spectator], battle.players.allPlayers.Where(player => player.isLocal));
    }

    [Fact]
    public void LastActionBuildingIsTracked()
    {
        var player = new TestMatch().Add(0, 0, 1, 10).Add(600, 0, 1, 10).Add(0, 600, 2, 10).Load().players.players[0];
        // Building 0 is added twice with 1 in between. Removing it once must drop both entries,
        // since the last building is then 1 and, after that is removed too, -1 for none.
        foreach (var building in new[] { 0, 1, 0 }) player.buildings.AddLastActionBuilding(building);
        Assert.Equal(0, player.buildings.lastActionBuildingId);
        player.buildings.RemoveLastActionBuilding(0);
        Assert.Equal(1, player.buildings.lastActionBuildingId);
        player.buildings.RemoveLastActionBuilding(1);
        Assert.Equal(-1, player.buildings.lastActionBuildingId);
    }

    [Fact]
    public void AllUnitsOfAPlayerAreCountedWhereverTheyAre()
    {
        var battle = new TestMatch().Add(0, 0, 1, 10).Add(600, 0, 1, 7).Add(0, 600, 1, 20).Add(600, 600, 2, 5).Load();
        var player = battle.players.players[0];
        // A divider of 2 turns the 7 units of this building into 3, rounded down. That is the 3 in
        // the expected sum.
        battle.gameplay.points[1].garrison.values.valueVisualDivider = 2;
        // Half of the 20 units are ordered out, yet the sum below still contains the full 20:
        // units count whether they wait inside or walk. The peak on the field is 8, less than the
        // 10 ordered, and leaves out garrisons.
        player.MoveUnits([battle.gameplay.points[2]], battle.gameplay.points[0], 0.5f);
        battle.Run(5);

        Assert.Equal(10 + 3 + 20, player.values.army.currentUnitsCount);
        Assert.Equal(3, player.stats.Get(PlayerStatistic.Key.PointsCount));
        Assert.Equal(5, battle.players.players[1].values.army.currentUnitsCount);
        Assert.Equal(8, player.stats.Get(PlayerStatistic.Key.MaxUnitsOnTheField));
    }

    [Fact]
    public void ASoulOnItsWayKeepsAPlayerInTheMatch()
    {
        var battle = new TestMatch().Add(0, 0, 1, 10).Add(600, 0, 2, 10).Load();
        var player = battle.players.players[0];
        var point = battle.gameplay.points[0];
        // The soul must be sent while the player still owns the building. Afterwards the building
        // and the counted units are taken away, so the soul is the one thing left that can make
        // hasAnyUnits true. A dead player has no units even with a soul on its way.
        battle.units.souls.SpawnSoul(player, new(300, 0), point);
        point.SetOwner(battle.players.neutral);
        player.values.army.currentUnitsCount = 0;

        Assert.True(player.army.hasAnyUnits);
        player.values.dead = true;
        Assert.False(player.army.hasAnyUnits);
    }

    private static TestMatch Match(Mode mode) => new TestMatch { playersCount = 4, mode = mode }.Add(0, 0, 1, 10);
}
