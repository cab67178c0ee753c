using Server.Battles.Judging;
using Server.Battles.Matchmaking;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.ClientDataTO;

namespace Server.Tests.People;

/// <summary>Tests campaign battles that clients report, including modified clients.</summary>
public sealed class ReportedBattleTests
{
    private const byte Opponent = 1;

    private readonly PlayerSimulation simulation = new();
    private readonly CampaignMapInfo valley;

    /// <summary>The numbers that the server has assigned for the next battles. With other numbers the battles could end differently.</summary>
    private readonly Queue<long> numbers = new(Enumerable.Range(0, 30).Select(i => 10_000_000_000_000 + i));

    public ReportedBattleTests()
    {
        valley = simulation.player.server.records.Get<CampaignMapInfo>().MinBy(campaign => campaign.groupId)!;
        simulation.Change(person => person.campaign.numbers.free = [.. numbers]);
    }

    private CampaignTO campaign => simulation.profile.data!.campaign!;

    private int stars => campaign.seasons![0].stars;

    [Fact]
    public void ReportedVictoryIsReplayedAndCountsOnce()
    {
        var game = Win(0);
        var answer = Tell(game);
        Assert.Equal((2, 50, 1, game.id), (CountSouls(answer), answer.drop!.experience, stars, campaign.lastNumber));
        Assert.True(Count(PlayerStatistic.Key.PointsCatched) > 3);
        var gold = simulation[Currency.Gold];
        Assert.Null(Tell(game).drop);
        simulation.Change(person => person.matches.Clear()); // as if it was long ago
        Assert.Null(Tell(game).drop);
        Assert.Equal(gold, simulation[Currency.Gold]);
    }

    /// <summary>A real battle that was lost is worth as much as any defeat, and one without any attack nothing.</summary>
    [Theory]
    [InlineData("asleep")]
    [InlineData("others give up")]
    [InlineData("others lose their buildings")]
    [InlineData("other luck")]
    [InlineData("damaged")]
    public void AnInventedVictoryBringsNoMedal(string trick)
    {
        var game = Win(0);
        if (trick == "other luck") game.id = numbers.Last();
        else game.commands = trick switch
        {
            "others give up" => Pack(new NetworkPackage(new(5, Opponent, 0), NetworkGroup.Players, Opponent + 1, "OnPlayerSurrender_RPC", [])),
            "others lose their buildings" => Pack([.. Enumerable.Range(1, 12).Select(TakeAway)]),
            "damaged" => game.commands![..20],
            _ => null,
        };
        var answer = Tell(game);
        Assert.Equal((0, trick == "other luck" ? 40 : 0, 0), (CountSouls(answer), answer.drop!.experience, stars));

        static NetworkPackage TakeAway(int point) => new(new(5, 0, 0), NetworkGroup.Points, (ushort)point, "SetOwner_RPC", [0]);

        static string Pack(params NetworkPackage[] commands) => Convert.ToBase64String(NetworkPackageRawData.Pack(commands));
    }

    [Fact]
    public void ImpossibleBattleReportIsRefused()
    {
        var far = Enumerable.Range(1, valley.maps.Length - 1).Except(valley.territories.GetNeighbours(0)).First();
        Assert.Equal(ErrorCode.VALIDATION, Refuse(new() { game = valley.maps[far].mapInfo!.mapId, stars = 1 }));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(new() { game = valley.maps[0].mapInfo!.mapId, stars = 5 }));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(new() { game = valley.maps[0].mapInfo!.mapId, stars = 0 }));
        Assert.Equal(ErrorCode.NOT_FOUND, Refuse(new() { game = 99999, stars = 1 }));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(new() { game = valley.skirmishes[0].number, stars = 1 })); // there is no map with this number
        var game = Win(0);
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(game)); // too early for a battle of this length
        game.exact = "others";
        Assert.Equal(ErrorCode.NEED_CLIENT_UPGRADE, Refuse(game));
    }

    /// <summary>For a player whose last battle seems to be in the future, time advances more slowly than they fight.</summary>
    [Fact]
    public void AClockThatWasAheadDoesntInvalidateBattles()
    {
        simulation.PassDays(8);
        simulation.Do(context => context.person.campaign.lastBattle = context.now);
        simulation.PassDays(-8);
        var game = Win(0);
        simulation.now += CampaignReferee.GetLength(game);
        Assert.Equal(2, CountSouls(simulation.player.Call(Calls.Campaign.ReportBattle, game)));
    }

    /// <summary>The clocks of several servers are never exactly equal.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SlowServerClockStillRefusesEarlyBattleReports(bool isNewcomer)
    {
        if (!isNewcomer) simulation.Do(context => context.person.campaign.lastBattle = context.now);
        var game = Win(0);
        simulation.now -= 1;
        Assert.Equal(ErrorCode.NOT_AVAILABLE, Refuse(game));
        simulation.now += CampaignReferee.GetLength(game) + 1;
        Assert.Equal(2, CountSouls(simulation.player.Call(Calls.Campaign.ReportBattle, game)));
    }

    /// <summary>
    /// The second battle was fought on a map that the first one had unlocked. An impossible battle between them doesn't affect the others.
    /// </summary>
    [Fact]
    public void SeveralReportedVictoriesCountTogether()
    {
        var (first, second) = (Win(0), Win(valley.territories.GetNeighbours(0)[0]));
        var answer = TellAll(first, new() { id = numbers.Dequeue(), game = 99999, stars = 1, exact = RulesHash.Current }, second);
        Assert.Equal((4, 2, 50), (CountSouls(answer), stars, answer.drop!.experience));
    }

    /// <summary>
    /// Otherwise players could search for a number with which their commands win. But a first battle may have begun without any server.
    /// </summary>
    [Fact]
    public void OwnBattleNumbersAreAcceptedOnlyInTheFirstReport()
    {
        Tell(Win(0, number: simulation.now));
        Assert.Equal(1, stars);
        TellAll(Win(valley.territories.GetNeighbours(0)[0], number: simulation.now), Win(0));
        Assert.Equal(2, stars);
        foreach (var number in (long[])[simulation.now, 1L << 60]) Assert.Null(Tell(Win(0, number)).drop);
        Assert.NotNull(Tell(Win(0)).drop);
        Assert.Equal(30, campaign.numbers!.Length);
    }

    /// <summary>
    /// Older battles can't be replayed after an update, so a modified game could otherwise claim all medals at any time. New players may have started
    /// with an older version of the game than the server's, and long before they had an account.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("old")]
    public void OldVictoriesAreAcceptedOnceAfterAnUpdate(string? lastRules)
    {
        var old = new CampaignGameTO { id = 1, game = valley.maps[0].mapInfo!.mapId, stars = 3, win = true, exact = "old" };
        Assert.Equal(ErrorCode.NEED_CLIENT_UPGRADE, Refuse(old)); // an older game keeps its victories
        simulation.Change(person => person.campaign.rules = lastRules);
        CampaignGameTO[] claims =
        [
            old,
            .. valley.maps[1..12].Select((map, i) => new CampaignGameTO { id = 2 + i, game = map.mapInfo!.mapId, stars = 1, win = true }),
            .. Enumerable.Range(0, 19).Select(i => WinOlder(id: 20 + i, victories: i)),
        ];
        Assert.Equal(ErrorCode.BAD_REQUEST, simulation.player.Fail(Calls.Campaign.ReportBattles, Report(claims))); // nobody can have won so many
        var answer = simulation.player.Call(Calls.Campaign.ReportBattles, Report(claims[..^1]));
        Assert.Equal((50, 12 * 2, 3 + 11, 50), (answer.gold, CountSouls(answer), stars, answer.drop!.experience));
        Assert.Equal(18, campaign.skirmishes![0].victories);
        Assert.Equal(1, simulation.profile.stat!.seasons!.Sum(_ => 1));
        old.stars = 4;
        Assert.Null(TellAll(old, claims[^1]).drop);
        Assert.Equal((14, 18), (stars, campaign.skirmishes[0].victories));
    }

    /// <summary>The server's answer may have been lost just before the update, so the game reports the victory again.</summary>
    [Fact]
    public void OldSkirmishVictoryCountsOnlyIfNotReportedBefore()
    {
        var place = valley.skirmishes[0];
        simulation.Change(person =>
        {
            person.campaign.stars[valley.maps[valley.territories.FindOwner(place.position)].mapInfo!.mapId] = 1;
            (person.campaign.rules, person.campaign.skirmishes[place.number]) = ("old", 1);
        });
        Assert.Null(TellAll(WinOlder(id: 1, victories: 0)).drop);
        simulation.Change(person => person.campaign.rules = "old");
        Assert.NotNull(TellAll(WinOlder(id: 2, victories: 1)).drop);
        Assert.Equal(2, campaign.skirmishes![0].victories);
    }

    [Fact]
    public void OldVictoriesAreRefusedAfterABattleWithCurrentRules()
    {
        Tell(Win(0));
        var claim = new CampaignGameTO { id = 1, game = valley.maps[0].mapInfo!.mapId, stars = 3, win = true, exact = "newer" };
        Assert.Equal((0, 1), (CountSouls(TellAll(claim)), stars));
    }

    /// <summary>
    /// With a connection each victory is reported at once. So a modified game can't claim new ones whenever the owner changes something.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(7, 2)]
    public void OnlyOfflineVictoriesCountAfterTheServerRecordsChange(int minutesOfSilence, int believed)
    {
        simulation.Change(person => person.campaign.rules = $"{RulesHash.Current}-before");
        simulation.now += 60 * 60_000;
        simulation.Change(person => person.campaign.content = "before");
        simulation.now += minutesOfSilence * 60_000;
        _ = simulation.profile;
        simulation.now += 60 * 60_000; // the owner's changes are known by now, so no victories with the former records are possible after this time
        TellAll([.. valley.maps.Take(4).Select((map, i) => new CampaignGameTO
        {
            id = 1 + i, game = map.mapInfo!.mapId, stars = 1, win = true, exact = $"{RulesHash.Current}-before", ticks = 3 * 60 * 30,
        })]);
        Assert.Equal(believed, stars);
    }

    [Fact]
    public void FriendsCanHelpOnAMapUntilItIsWon()
    {
        var (map, other) = (valley.maps[0].mapInfo!.mapId, valley.maps[1].mapInfo!.mapId);
        Assert.True(Fight(map, won: false, isFoughtOut: false));
        Assert.True(Fight(other, won: true)); // leaving one map for another doesn't use up the help
        Assert.Equal([true, true, false], new[] { false, true, false }.Select(won => Fight(map, won)));

        bool Fight(int map, bool won, bool isFoughtOut = true)
        {
            var canBeHelped = false;
            simulation.Do(context =>
            {
                canBeHelped = context.person.campaign.CanBeHelped(map);
                context.person.campaign.Record(
                    new() { number = 1, map = map, difficulty = 1, isHelped = canBeHelped, won = won, isFoughtOut = isFoughtOut });
            });
            return canBeHelped;
        }
    }

    /// <summary>
    /// Friends help only once on a map, even if two battles are reported together. Against troublemakers they can help again after each victory.
    /// </summary>
    [Fact]
    public void FriendsHelpOnlyOnceInBattlesReportedTogether()
    {
        var (first, second) = (Win(new(valley, 0, AIComplexity.Easy), isHelped: true), Win(new(valley, 0, AIComplexity.Normal), isHelped: true));
        TellAll(first, second);
        Assert.Equal(1, stars);

        var place = valley.skirmishes[0];
        simulation.Change(person => person.campaign.stars[valley.maps[valley.territories.FindOwner(place.position)].mapInfo!.mapId] = 1);
        simulation.Change(person => person.campaign.helped.Add(place.number));
        TellAll([.. Enumerable.Range(0, 2)
            .Select(victories => Win(new(new CampaignSkirmish(valley, place, victories, simulation.player.id)), isHelped: victories > 0))]);
        Assert.Equal(2, campaign.skirmishes![0].victories);
    }

    [Fact]
    public void SkirmishVictoryIsRewardedWithoutAMedal()
    {
        var place = valley.skirmishes[0];
        var first = Win(new CampaignMatch(new CampaignSkirmish(valley, place, 0, simulation.player.id)));
        Assert.Equal(ErrorCode.VALIDATION, Refuse(first)); // the land around isn't won yet
        simulation.Change(person => person.campaign.stars[valley.maps[valley.territories.FindOwner(place.position)].mapInfo!.mapId] = 1);
        var answer = Tell(first);
        Assert.Equal((0, 50, 1), (CountSouls(answer), answer.drop!.experience, stars));
        Assert.Equal((place.number, 1), (campaign.skirmishes![0].id, campaign.skirmishes[0].victories));

        first.id = numbers.Dequeue(); // as from another machine: it counts as a battle, but the troublemakers don't get stronger
        first.victories = 2;
        Assert.Equal(ErrorCode.VALIDATION, Refuse(first));
        first.victories = -1;
        Assert.Equal(ErrorCode.VALIDATION, Refuse(first));
        Assert.Equal(1, campaign.skirmishes[0].victories);
    }

    private CampaignGameTO Win(int index, long? number = null) => Win(new CampaignMatch(valley, index, AIComplexity.Easy), number: number);

    /// <param name="number">The battle's number; null for the next one that the server has assigned.</param>
    private CampaignGameTO Win(CampaignMatch match, bool isHelped = false, long? number = null)
    {
        CampaignGameTO? game = null;
        for (var tries = 0; tries < 10 && game is not { win: true }; tries++)
            simulation.Do(context => game = new LocalBattle(match.Prepare(context.server.records,
                CampaignPlayerInfoFactory.Describe(context.server, context.person, match.map, new()),
                number + tries ?? numbers.Dequeue(), isHelped)).Describe());
        Assert.True(game!.win);
        game.isHelped = isHelped;
        return game;
    }

    /// <summary>The souls for new medals.</summary>
    private static int CountSouls(CampaignResponseTO answer) => (answer.medals ?? []).Sum(thing => thing.soul?.count ?? 0);

    private CampaignResponseTO Tell(CampaignGameTO game)
    {
        simulation.now += 30 * 60_000;
        return simulation.player.Call(Calls.Campaign.ReportBattle, game);
    }

    private CampaignResponseTO TellAll(params CampaignGameTO[] games)
    {
        simulation.now += 30 * 60_000;
        return simulation.player.Call(Calls.Campaign.ReportBattles, Report(games));
    }

    private static CampaignGamesTO Report(CampaignGameTO[] games) => new() { items = games, exact = RulesHash.Current };

    /// <summary>A victory against the first troublemakers, from before an update.</summary>
    private CampaignGameTO WinOlder(int id, int victories) => new()
    {
        id = id, game = valley.maps[0].mapInfo!.mapId, stars = 1, skirmish = valley.skirmishes[0].number, victories = victories, win = true,
        exact = "old",
    };

    private ErrorCode Refuse(CampaignGameTO game) => simulation.player.Fail(Calls.Campaign.ReportBattle, game);

    private float Count(PlayerStatistic.Key key)
    {
        var count = 0f;
        simulation.Do(context => count = context.person.Count([key]));
        return count;
    }
}
