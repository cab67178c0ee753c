/*
 * Checks what a season's ranking pays and how it is shown when computer rivals fill the places
 * that real players leave empty. Most tests change the economy, let Ann win matches, and then read
 * either the running board or the completion that her profile reports after the season has ended.
 * Boards have to be read before the days pass, since the comparison is between what was promised
 * and what is given.
 */
using Server.Economy;
using Server.People;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the rewards for places in a season, also if there are only a few players.</summary>
[Trait("Store", "any")]
public sealed class SeasonLeaderboardsTests
{
    private const int SeasonDays = 28;

    private readonly PlayerSimulation ann = new();

    /// <summary>
    /// The season must be open to Ann, because the tests read the season's completion from her
    /// profile.
    /// </summary>
    public SeasonLeaderboardsTests()
    {
        ann.economy.events = [];
        ann.Open(FeatureId.Season);
    }

    [Fact]
    public void SinglePlayerIsRankedAmongComputerRivalsWithPrizes()
    {
        ann.PassDays(20);
        ann.Win(40);
        var board = ann.player.Call(Calls.Leagues.GetSeasonBoard)!;
        var (own, list) = (board.myInfoTo!, board.list!);
        // Ann is the only real player, so 29 of the 30 rows are rivals.
        Assert.Equal((30, ann.player.id), (list.Length, own.userId));
        Assert.InRange(own.position, 5, 25);
        Assert.Equal(own.position, ann.profile.leaguePlace);
        Assert.Equal(list.OrderByDescending(row => row.score), list);
        // The chests follow the ranges checked below: 14 for place 1, 13 for places 2 and 3, and
        // 12 from place 4 on.
        Assert.Equal([14, 13, 13, 12], list.Take(4).Select(row => row.cargo!.chest!.id));
        Assert.Equal([(1, 1), (2, 3), (4, 30)], board.seasonAdditionalRewards!.Select(places => (places.startPlace, places.endPlace)));
    }

    /// <summary>In the part for a league players keep their places of the whole season.</summary>
    [Fact]
    public void LeagueAndHeroBoardsShowTheirPartOfTheRanking()
    {
        ann.PassDays(20);
        ann.Win(40);
        var (all, leagues) = (ann.player.Call(Calls.Leagues.GetSeasonBoard).list!, ann.economy.ratings.leagues.Length);
        // Leagues are asked for from the highest to the lowest, so that their lists, joined
        // together, must equal the whole ranking with the same places and chests.
        var parts = Enumerable.Range(0, leagues).Reverse()
            .Select(league => ann.player.Call(Calls.Leagues.GetLeagueBoard, new LeaderboardRequestTO { leagueId = league }));
        Assert.Equal(Show(all), Show(parts.SelectMany(part => part.list!)));

        var heroes = ann.player.Call(Calls.Leagues.GetHeroBoard, new LeaderboardHeroRequestTO { heroId = 1 });
        Assert.Equal(ann.player.id, heroes.myInfoTo!.userId);
        // Rows without a positive id are rivals, and these must show the avatar of the hero asked
        // for.
        Assert.All(heroes.list!, row => Assert.True(row.userId > 0 || row.avatarIndex == 1));
        Assert.True(heroes.list!.Length > 1);

        static IEnumerable<(long, int, int?)> Show(IEnumerable<BoardTO.LeaderboardTrophyRoadUserInfoTO> rows)
            => rows.Select(row => (row.userId, row.position, row.cargo?.chest?.id));
    }

    /// <summary>
    /// With the highest league beginning at 600, Ann's 700 makes her one of thirty there: 3.3
    /// percent, shown as 4. At 3000 nobody reaches it, which gives 0.
    /// </summary>
    [Theory]
    [InlineData(600, 4)] // one of thirty players
    [InlineData(3000, 0)]
    public void SeasonEndShowsThePercentageInTheHighestLeague(int begin, int percent)
    {
        ann.economy.ratings.leagues[^1] = begin;
        ann.economy.ratings.seasonEnd.ladder.rivals.matches = 0;
        ann.Change(person => person.heroes[0].eloRating = 700);
        ann.Win(1);
        ann.player.Call(Calls.Leagues.GetSeasonBoard); // waits until the server has loaded its leaderboards
        ann.PassDays(SeasonDays);
        Assert.Equal(percent, ann.profile.seasonCompletion!.proLeaguePercentage);
    }

    /// <summary>Meanwhile the leaderboards have dropped that season, and somebody else has continued to play.</summary>
    [Fact]
    public void SeasonPlaceAndPrizeAreGivenEvenMonthsLater()
    {
        var bob = new PlayerSimulation(ann);
        // All prizes are made equal, so the chests don't depend on the place Bob gets.
        foreach (var prize in ann.economy.ratings.seasonEnd.ladder.prizes) prize.reward = [new Chest { kind = ChestKind.Coffer, count = 2 }];
        ann.Win(50);
        bob.Win(45);
        ann.PassDays(SeasonDays - 1);
        // Each simulation has its own clock, so Bob's is set by hand. He makes no call between
        // this day and the last check, and his season is still unfinished when he returns.
        bob.now = ann.now;
        ann.Play();
        var place = ann.player.Call(Calls.Leagues.GetSeasonBoard).list!.Single(row => row.userId == bob.player.id).position;
        for (var season = 0; season < 3; season++)
        {
            ann.PassDays(SeasonDays);
            ann.Play();
        }
        bob.now = ann.now;
        var end = bob.profile.seasonCompletion!;
        Assert.Equal(place, end.place);
        Assert.Equal(((int)ChestKind.Coffer, 2), (end.chests![0].chest!.id, end.chests[0].chest!.count));
        // The chests must also have reached his document, not just the message.
        bob.Change(person => Assert.Equal(2, person.chests.Count(chest => chest == ChestKind.Coffer)));
    }

    /// <summary>A season gives half the price of the best hero's next level, or of the last one if there is no next.</summary>
    [Theory]
    [InlineData(1, 30)]
    [InlineData(10, 200)]
    [InlineData(30, 870)]
    public void SeasonGoldGrowsWithTheLevelOfTheBestHero(int level, int gold)
    {
        // Without the road, the season's gold is the one gold entry in the completion; Single
        // would fail on a second. The amount on the board is read before the season ends and must
        // equal what is given, such as 30 at level 1 for a price of 60.
        ann.economy.ratings.road = [];
        ann.Play(won: false);
        ann.Change(person => person.heroes[0].level = level);
        var shown = ann.player.Call(Calls.Leagues.GetSeasonBoard).leagueRewards![0].currency.count;
        ann.PassDays(SeasonDays);
        var given = ann.profile.seasonCompletion!.cargoes!.Single(cargo => cargo.currency.clientId == (int)Currency.Gold).currency.count;
        Assert.Equal((gold, gold), (shown, given));
    }

    /// <summary>
    /// With both shares at 0 the board must still answer, and any gold it lists has a count of 0.
    /// </summary>
    [Fact]
    public void SeasonBoardWorksWithoutGoldRewards()
    {
        (ann.economy.ratings.seasonEnd.levelShare, ann.economy.ratings.seasonEnd.leagueLevelShare) = (0, 0);
        Assert.All(ann.player.Call(Calls.Leagues.GetSeasonBoard).leagueRewards!, reward => Assert.Equal(0, reward.currency.count));
    }
}
