using Server.Battles.Matchmaking;
using Server.Economy;
using Server.Tests.Battles.Played;
using VL2.Database.Map;
using VL2.Gameplay.Modules.Mods;
using VL2.Managers.Multiplayer;

namespace Server.Tests.Battles.Matchmaking;

public sealed class MatchComposerTests
{
    private static readonly EconomyData economy = EconomyReader.Load();

    private readonly Random chance = new(5);
    private readonly MatchComposer composer;

    public MatchComposerTests() => composer = new(SeededMatch.records, economy, chance);

    /// <param name="seats">The possible numbers of seats on the maps.</param>
    [Theory]
    [InlineData(1, 0, "2 3 4")]
    [InlineData(2, 0, "2")]
    [InlineData(3, 4, "4")]
    public void ComposedMatchHasASuitableMapAndAllSeatsFilled(int peopleCount, int wished, string seats)
    {
        var seekers = Enumerable.Range(1, peopleCount).Select(id => Describe(id, wished)).ToArray();
        var matches = Enumerable.Range(0, 3000).Select(_ => composer.Compose(seekers)).ToArray();
        Assert.Equal(seats, string.Join(' ', matches.Select(match => match.players).Distinct().Order()));
        foreach (var match in matches)
        {
            var map = SeededMatch.records.FindMap(match.mapId)!;
            Assert.True(peopleCount == 1 || map.multiplayer);
            Assert.NotEqual(2, match.mapId);
            Assert.NotEqual(0, (int)match.roomId);
            Assert.Equal(map.players!.Select(seat => seat.player!.color), match.connectedPlayers.Select(player => player.info.color));
            Assert.Equal(seekers.Select(seeker => seeker.person),
                match.connectedPlayers.Where(player => !player.isBot).Select(player => player.user.id).Order());
            Assert.Equal(match.players, match.connectedPlayers.Select(player => player.user.hero.clientId).Distinct().Count());
            Assert.Equal(match.players, match.connectedPlayers.Select(player => player.user.name).Distinct().Count());
            Assert.All(match.connectedPlayers, player => Assert.Equal(player.isBot, player.user.id is >= -8 and <= -1));
            Assert.All(match.connectedPlayers.Where(player => player.isBot),
                player => Assert.True(player.user.hero is { skills.Length: 4, talent.clientId: > 0 }));
        }
        foreach (var place in matches.GroupBy(match => (match.players, Array.FindIndex(match.connectedPlayers, player => player.user.id == 1))))
            Assert.InRange((float)place.Count() / matches.Count(match => match.players == place.Key.players), 0.7f / place.Key.players,
                1.3f / place.Key.players);
    }

    /// <param name="people">
    /// The ratings of all players, the friend whom some want in their team, and the last team of those who want to play again.
    /// </param>
    /// <param name="expected">The teams, by the players' positions in the list.</param>
    [Theory]
    [InlineData("500", "1")]
    [InlineData("500 0", "1 / 2")]
    [InlineData("500/x 0/x", "1 2")]
    [InlineData("500 0/x 300/x", "1 / 2 3")]
    [InlineData("100 900 800 0", "1 3 / 2 4")]
    [InlineData("500//1 300//1", "1 2")]
    [InlineData("100//1 900//2 800//2 0", "1 4 / 2 3")]
    public void TeamsAreFairAndFriendsStandTogether(string people, string expected)
    {
        var seekers = people.Split(' ').Select((person, i) => DescribeForTeams(i + 1, person.Split('/'))).ToArray();
        var matches = Enumerable.Range(0, 200).Select(_ => composer.Compose(seekers)).ToArray();
        Assert.Equal([3, 6, 8, 10], matches.Select(match => match.mapId).Distinct().Order());
        Assert.All(matches, match =>
        {
            var teams = match.connectedPlayers.GroupBy(player => player.info.team).ToArray();
            Assert.Equal((Mode.COOP, 2, 2), (match.mode, teams[0].Count(), teams[1].Count()));
            Assert.Equal(expected,
                string.Join(" / ",
                    teams.Select(team => string.Join(' ', team.Where(player => !player.isBot).Select(player => player.user.id).Order()))
                .Where(team => team != "").Order()));
        });
    }

    /// <param name="expected">The possible maps among the first ten, and their rules.</param>
    [Theory]
    [InlineData(2, ModType.Conquest | ModType.KingOfTheHill, "1 Conquest, 4 Conquest, 7 Conquest, 9 KingOfTheHill")]
    [InlineData(0, ModType.KingOfTheHill, "9 KingOfTheHill, 10 KingOfTheHill")]
    [InlineData(0, ModType.Domination, "7 Domination, 9 Domination")]
    public void MatchUsesTheChosenWinModeAndPlayerCount(int players, ModType winMode, string expected)
    {
        var seeker = Describe(1, players, winMode);
        var matches = Enumerable.Range(0, 200).Select(_ => composer.Compose([seeker])).Select(match => (match.mapId, match.winMode))
            .Where(match => match.mapId <= 10).Distinct().Order();
        Assert.Equal(expected, string.Join(", ", matches.Select(match => $"{match.mapId} {match.winMode}")));
    }

    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(2, 0, true)]
    [InlineData(1, 0, false)]
    [InlineData(99, 0, false)]
    [InlineData(0, 12345, false)]
    public void OnlyPossibleMatchCriteriaCanBeServed(int players, int mapId, bool canBe)
        => Assert.Equal(canBe, composer.CanServe(new(matcher: 0, ModType.Any, players, mapId)));

    [Fact]
    public void NewcomersPlayTheMapsInOrder()
    {
        var newcomer = Describe(1, 0) with { justSeen = new() };
        int[] first = [.. Enumerable.Range(0, 4).Select(matchesPlayed => composer.Compose([newcomer with { matchesPlayed = matchesPlayed }]).mapId)];
        Assert.Equal([1, 7, 2, 4], first);
        Assert.All(Enumerable.Range(0, 20),
            _ => Assert.Equal(1, composer.Compose([Describe(1, 0) with { matchesPlayed = 0 }, Describe(2, 0)]).mapId));
    }

    /// <param name="matchesPlayed">How many of their battles have counted. Not all do, so the number can stay the same.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(int.MaxValue)]
    public void NeitherAMapNorAComputerPlayerComesTwiceInARow(int matchesPlayed)
    {
        var kinds = Array.ConvertAll([BattleType.Rating, BattleType.FFA1x1, BattleType.FFA1x1, BattleType.Unranked2x2, BattleType.FFA1x1x1], Read);
        var last = composer.Compose([Describe(1, 2)]);
        for (var battle = 0; battle < 100; battle++)
        {
            var seeker = Describe(1, 0) with
            {
                criteria = kinds[battle % kinds.Length],
                matchesPlayed = matchesPlayed,
                justSeen = new LastMatch(last).previousMatch,
            };
            var next = composer.Compose([seeker]);
            Assert.NotEqual(last.mapId, next.mapId);
            Assert.Empty(GetComputers(last).Intersect(GetComputers(next)));
            last = next;
        }

        MatchCriteria Read(BattleType kind) => composer.ReadCriteria(new() { matcher = (int)kind });

        static IEnumerable<string> GetComputers(Matching.Result match) => match.connectedPlayers.Where(player => player.isBot)
            .SelectMany(player => new[] { player.user.name, $"{player.user.hero.clientId}" });
    }

    /// <summary>A player who has finished the lessons has played three matches, but one who was invited by a friend may have played none.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void SurpriseMatchIsNeverOfALockedType(int lessons)
    {
        for (var matchesPlayed = 0; matchesPlayed < 20; matchesPlayed++)
        {
            BattleType[] closed = [.. from mode in economy.modes.all
                                      where mode.feature is { } feature && economy.start.Find(feature)!.matches > lessons + matchesPlayed
                                      select mode.type];
            var match = composer.Compose([Describe(1, 0) with { matchesPlayed = matchesPlayed, closedKinds = closed }]);
            foreach (var kind in closed)
                Assert.True(BattleTypeRules.Of(kind) is var rules && match.players != rules.playersCount
                    && (rules.playersCount > 0 || match.winMode != rules.winMode), $"{kind} came as number {matchesPlayed + 1}");
        }
    }

    /// <summary>Four players are what somebody has chosen who plays in a team, so only the way of winning can be a surprise.</summary>
    [Fact]
    public void TeamMatchNeverUsesALockedWinMode()
    {
        var seeker = Describe(1, 0) with
        {
            criteria = composer.ReadCriteria(new() { matcher = (int)BattleType.Unranked2x2 }),
            closedKinds = [BattleType.Domination, BattleType.KingOfTheHill, BattleType.FFA1x1x1x1],
        };
        Assert.All(Enumerable.Range(0, 100).Select(_ => composer.Compose([seeker])), match => Assert.Equal(ModType.Conquest, match.winMode));
    }

    /// <summary>
    /// Players choose only the type of match. Otherwise friends could select each other in ranked matches, and the map that suits them best.
    /// </summary>
    [Theory]
    [InlineData(BattleType.Rating, 0, 3)]
    [InlineData(BattleType.FFA1x1, 0, 101)] // a campaign map
    [InlineData(BattleType.FFA1x1, 256, 0)] // only the lowest byte contains the type
    public void MatchCriteriaDependOnlyOnTheMatchType(BattleType type, int more, int mapId)
        => Assert.Equal(composer.ReadCriteria(new() { matcher = (int)type }),
            composer.ReadCriteria(new() { matcher = (int)type + more, mapId = mapId }));

    /// <summary>The chances of winning against each strength were measured with a beginner who knows only the simplest commands.</summary>
    [Fact]
    public void ANewcomerWinsAboutEverySecondMatch()
    {
        const int People = 500, Matches = 50;
        var (parts, ratings, wins) = ((double[])[0, 0.78, 0.37, 0.07, 0], economy.ratings, 0);
        for (var person = 0; person < People; person++)
            for (int match = 0, rating = 0; match < Matches; match++)
            {
                var won = chance.NextDouble() < parts[(int)economy.matches.opponents.Choose(rating, chance)];
                if (won) wins++;
                rating += ratings.GetChange(rating, won);
            }
        Assert.InRange((double)wins / People / Matches, 0.43, 0.57);
    }

    /// <summary>Players who have only won twice, or who try a new hero, get opponents who are new as well.</summary>
    [Theory]
    [InlineData(24, 24, 1, 1, "0 0 0")]
    [InlineData(150, 150, 9, 2, "8 8 2")]
    [InlineData(1200, 900, 30, 5, "36 32 13")]
    [InlineData(400, 0, 1, 3, "0 0 0")]
    public void ComputerPlayerLevelsMatchTheRatingOfThePlayer(int rating, int heroRating, int level, int cardLevel, string learned)
    {
        var match = composer.Compose([Describe(1, 2) with { rating = rating, heroRating = heroRating }]);
        var user = match.connectedPlayers.Single(player => player.isBot).user;
        var hero = user.hero;
        Assert.Equal((level, 1 + level / 11), (hero.level, hero.rank));
        Assert.All(hero.skills!, card => Assert.Equal(cardLevel, card.level));
        Assert.Equal(learned, $"{hero.passiveSkills.Sum(skill => skill.level)} {user.battlePassiveSkills.Sum()} {user.sharedModifiers.Length}");
    }

    private static MatchSeeker DescribeForTeams(int id, string[] person)
    {
        var criteria = new MatchCriteria((int)BattleType.Unranked2x2, ModType.Any, players: 0, mapId: 0);
        var team = int.Parse(person.ElementAtOrDefault(2) ?? "0");
        return Describe(id, 0) with
        {
            criteria = criteria,
            rating = int.Parse(person[0]),
            group = person.ElementAtOrDefault(1) ?? "",
            rematch = int.Min(team, 1),
            lastTeam = (Team)team,
        };
    }

    /// <summary>A player who has seen all maps, however many there are.</summary>
    private static MatchSeeker Describe(int id, int players, ModType winMode = ModType.Any)
        => new(new(matcher: 0, winMode, players, mapId: 0), new() { id = id, name = $"{id}", hero = new() { clientId = id } },
            since: 0)
        { justSeen = new() { map = 2 }, matchesPlayed = int.MaxValue };
}
