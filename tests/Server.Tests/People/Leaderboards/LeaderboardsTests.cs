/*
 * Plays matches with several simulated players and compares the boards they get for a season, a
 * league, a hero and the day with the expected order and places. The other simulations are built
 * from the first one, so their matches land on the same boards, while the days that pass for one
 * don't pass for the others. Computer rivals are switched off beforehand, which lets the tests
 * expect exact places and row counts. The restart test instead runs a real server twice over one
 * folder and writes ratings straight into the players' documents.
 */
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.ServerApi;

namespace Server.Tests.People;

/// <summary>Tests the ranking of all players of a season.</summary>
[Trait("Store", "any")]
public sealed class LeaderboardsTests
{
    /// <summary>
    /// Passing this many days takes a player from one season into the next.
    /// </summary>
    private const int SeasonDays = 28;

    /// <summary>
    /// xUnit creates the class anew for each test case, so ratings and clock changes don't leak
    /// from one into another.
    /// </summary>
    private readonly PlayerSimulation ann = new();

    /// <summary>Removes the neighbours from the ranking of a season.</summary>
    public LeaderboardsTests() => ann.economy.ratings.seasonEnd.ladder.places = 0;

    [Fact]
    public void LeaderboardRanksPlayersByTheirBestRating()
    {
        // The guest never plays, and so has no row of their own at the end.
        var (bob, cid, guest) = (new PlayerSimulation(ann), new PlayerSimulation(ann), new PlayerSimulation(ann));
        foreach (var (person, rating) in new[] { (ann, 60), (bob, 90), (cid, 58) })
        {
            // The rating is set before a match because playing is what brings it onto the board.
            person.Change(changed => changed.heroes[0].eloRating = rating);
            person.Play();
        }
        ann.Play(won: false); // cid now has a higher rating
        ann.player.Do(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = """{"c":2}""" });
        var board = GetSeason(ann);
        Assert.Equal([(bob.player.id, 1), (ann.player.id, 2), (cid.player.id, 3)], board.list!.Select(row => (row.userId, row.position)));
        // The place in the profile has to agree with the one on the board.
        Assert.Equal((2, 2), (board.myInfoTo!.position, ann.profile.leaguePlace));
        Assert.StartsWith("""{"c":2""", board.myInfoTo.sharedData);
        Assert.Null(GetSeason(guest).myInfoTo);
    }

    [Fact]
    public void EqualRatingsShareAPlaceAndDeletedPlayersDisappear()
    {
        // Three players win twice and the last one once. Three equal ratings share place 1 and the
        // next is 4, not 2; once one of the three is deleted, the places are 1, 1 and 3.
        PlayerSimulation[] people = [ann, .. Enumerable.Range(0, 3).Select(_ => new PlayerSimulation(ann))];
        foreach (var person in people) person.Win(person == people[3] ? 1 : 2);
        Assert.Equal([1, 1, 1, 4], GetSeason(ann).list!.Select(row => row.position));
        people[1].player.Do(Calls.Profile.Delete);
        Assert.Equal([1, 1, 3], GetSeason(ann).list!.Select(row => row.position));
    }

    [Fact]
    public void LeaderboardNamesThePlayerWithMostWinsToday()
    {
        var bob = new PlayerSimulation(ann);
        ann.Win(2);
        bob.Win(3);
        Assert.Equal((bob.player.id, 3), FindBestOfDay(ann));
        // Deleting the leader must bring up the second best, so the wins of the others can't be
        // forgotten when somebody overtakes them.
        bob.player.Do(Calls.Profile.Delete);
        Assert.Equal((ann.player.id, 2), FindBestOfDay(ann));
        ann.PassDays(1);
        Assert.Null(FindBestOfDay(ann));
        ann.Win(1);
        Assert.Equal((ann.player.id, 1), FindBestOfDay(ann));
    }

    /// <summary>Players who were there meanwhile are already in days that haven't begun for others.</summary>
    [Fact]
    public void BestPlayerOfTheDayIsFoundAfterTheClockWasWrong()
    {
        var bob = new PlayerSimulation(ann);
        bob.Win(2);
        // Only Ann's clock jumps ahead. Her win counts for a day 400 days later, and she still
        // sees that day after the clock is back, while Bob sees his own.
        ann.PassDays(400);
        ann.Win(1);
        ann.PassDays(-400);
        Assert.Equal((bob.player.id, 2), FindBestOfDay(bob));
        Assert.Equal((ann.player.id, 1), FindBestOfDay(ann));
        bob.Win(1);
        Assert.Equal((bob.player.id, 3), FindBestOfDay(bob));
    }

    /// <summary>While the clock was ahead, the real current season seemed long over.</summary>
    [Fact]
    public void PlacesAreKeptAfterTheClockWasWrong()
    {
        var (bob, cid) = (new PlayerSimulation(ann), new PlayerSimulation(ann));
        bob.Win(2);
        ann.PassDays(400);
        ann.Win(1);
        ann.PassDays(-400);
        cid.Win(1);
        // Ann is missing here, since her win was counted in a season far ahead.
        Assert.Equal([bob.player.id, cid.player.id], GetSeason(bob).list!.Select(row => row.userId));
        bob.Win(1);
        Assert.Equal((1, 2), (bob.profile.leaguePlace, cid.profile.leaguePlace));
    }

    [Fact]
    public void EachSeasonHasABoardAndTheLastOneStays()
    {
        ann.Win(2);
        // The season's number and the rating are read before the days pass, because afterwards a
        // request without a number returns the new, empty board.
        var (last, rating) = (ann.player.server.season, GetSeason(ann).myInfoTo!.score);
        ann.PassDays(SeasonDays);
        Assert.Empty(GetSeason(ann).list!);
        ann.Win(1);
        Assert.Equal(1, GetSeason(ann).myInfoTo!.position);
        Assert.Equal(rating, GetSeason(ann, last).myInfoTo!.score);
    }

    [Fact]
    public void NearestPlacesAreShownOnSeasonLeagueAndHeroBoards()
    {
        PlayerSimulation[] people = [ann, .. Enumerable.Range(1, 12).Select(_ => new PlayerSimulation(ann))];
        foreach (var (index, person) in people.Index())
        {
            // Ratings start at 400, 370, 340 and so on, far enough apart that one win each doesn't
            // change the order: the person at index n gets place n + 1.
            person.Change(changed => changed.heroes[0].eloRating = 400 - 30 * index);
            person.Play();
        }
        var rows = GetSeason(people[6]).nearestUserScores!;
        // Index 6 has place 7, and the rows around it reach four places up and down, from 3 to 11.
        Assert.Equal(Enumerable.Range(3, 9), rows.Select(row => row.position));
        Assert.Equal(people[2].player.id, rows[0].userId);

        // six players have between 250 and 449 points
        var league = ann.player.Call(Calls.Leagues.GetLeagueBoard, new LeaderboardRequestTO { leagueId = 2, userId = people[5].player.id });
        Assert.Equal(Enumerable.Range(1, 6), league.list!.Select(row => row.position));
        // Ann asks, but the rows surround the player named in the request. That one is sixth and
        // last in the league, so four places above remain and none below.
        Assert.Equal([2, 3, 4, 5, 6], league.nearestUserScores!.Select(row => row.position));
        Assert.Equal(ErrorCode.NOT_FOUND, ann.player.Fail(Calls.Leagues.GetLeagueBoard, new LeaderboardRequestTO { leagueId = 8 }));

        var heroes = ann.player.Call(Calls.Leagues.GetHeroBoard, new LeaderboardHeroRequestTO { heroId = 1 });
        // Ann's 412 points are the 400 set above and 12 for her win.
        Assert.Equal((13, 412), (heroes.list!.Length, heroes.myInfoTo!.score));
        Assert.Empty(ann.player.Call(Calls.Leagues.GetHeroBoard, new LeaderboardHeroRequestTO { heroId = 2 }).list!);
    }

    /// <summary>The leaderboards survive even if their file is lost or damaged, since they can be rebuilt from the players' documents.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("lost")]
    [InlineData("damaged")]
    public async Task BoardsSurviveARestart(string? misfortune)
    {
        using var folder = new TestFolder();
        var ids = new List<long>();
        // The first server must be disposed before its file is deleted or overwritten, and before
        // a second one opens the same folder. Each id is inserted at the front, so the list runs
        // from rating 300 down to 100, as the board should.
        using (var server = new GameServer(new SqliteStore(folder.path), records: SeededMatch.records))
            for (var rating = 100; rating <= 300; rating += 100) ids.Insert(0, await Join(server, rating));
        if (misfortune == "lost") File.Delete(folder["boards.db"]);
        if (misfortune == "damaged") File.WriteAllBytes(folder["boards.db"], new byte[5000]);
        using (var server = new GameServer(new SqliteStore(folder.path), records: SeededMatch.records))
        {
            // The middle id belongs to the rating of 200, hence place 2.
            var board = await server.leaderboards.Get(server.season, ids[1]);
            Assert.Equal(ids, board.best.Select(ranked => ranked.person));
            Assert.Equal(2, board.own!.place);
        }
        Assert.True(File.Exists(folder["boards.db"]));
    }

    private static async Task<long> Join(GameServer server, int rating)
    {
        // Adds a player with a finished rating without playing a match. Begin has to run first,
        // because the statistic is stored under the season id that the document holds after it.
        var id = new Player(server).id;
        await server.players.Change(id, null, person =>
        {
            server.Begin(person);
            person.statistic.seasons.Add(new SeasonStatistic { id = person.season.id, rating = rating });
            return Task.FromResult("");
        });
        return id;
    }

    /// <summary>
    /// Gives null if the board names nobody, as on a day without wins.
    /// </summary>
    private static (long person, int victories)? FindBestOfDay(PlayerSimulation simulation)
        => GetSeason(simulation).bestPlayer is { } best ? (best.userId, best.wins) : null;

    /// <summary>
    /// Without a season the request is null, which asks for the season that is current for this
    /// player.
    /// </summary>
    private static BoardTO GetSeason(PlayerSimulation simulation, int? season = null)
        => simulation.player.Call(Calls.Leagues.GetSeasonBoard, season is { } id ? new LeaderboardSeasonRequestTO { seasonId = id } : null);
}
