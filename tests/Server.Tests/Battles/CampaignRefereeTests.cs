using KX.Engine;
using Server.Battles.Judging;
using Server.Store;
using Server.Tests.Battles.Played;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Scripts;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Battles;

[Collection(nameof(NonParallelTests))]
public sealed class CampaignRefereeTests
{
    private static readonly MatchRecords records = SeededMatch.records;

    /// <summary>These maps have lessons, scripts and creatures. Their battles are won or lost, by players of all strengths.</summary>
    [Fact]
    public void RefereeReproducesEveryCampaignBattleAtEachDifficulty()
    {
        var skirmishes = from campaign in records.Get<CampaignMapInfo>()
                         from place in campaign.skirmishes
                         select new CampaignMatch(new CampaignSkirmish(campaign, place, victories: place.number % 4, personId: 1001));
        var matches = from campaign in records.Get<CampaignMapInfo>()
                      from index in Enumerable.Range(0, campaign.maps.Length)
                      from difficulty in MapPointsModule.complexityTypes
                      select new CampaignMatch(campaign, index, difficulty);
        var (all, victories) = (matches.Concat(skirmishes).ToArray(), 0);
        Parallel.ForEach(all, match =>
        {
            var (seed, isHelped) = (match.index * 10 + (int)match.complexity, match.index % 2 == 0);
            var live = new LocalBattle(match.Prepare(records, CreatePerson(seed), seed, isHelped));
            var again = CampaignReferee.Play(match.Prepare(records, CreatePerson(seed), seed, isHelped), live.Describe());
            Assert.Null(again.currentState.FindDifference(live.battle.currentState));
            if (live.person.values.winner) Interlocked.Increment(ref victories);
        });
        Assert.InRange(victories, 10, all.Length - 10);
    }

    [Theory]
    [InlineData(0, AIComplexity.Easy, 1, 3)]
    [InlineData(0, AIComplexity.Easy, 8, 8)]
    [InlineData(0, AIComplexity.Normal, 1, 1)]
    [InlineData(1, AIComplexity.Easy, 1, 1)]
    public void InTheFirstBattleNewcomersCanHaveAStrongerHero(int map, AIComplexity difficulty, int own, int expected)
    {
        var first = records.Get<FirstStartInfo>().Single();
        first.heroLevel = 3;
        var match = new CampaignMatch(records.Get<CampaignMapInfo>().First(campaign => campaign.groupId == first.groupId), map, difficulty);
        var setup = match.Prepare(records, new() { id = 1001, hero = new() { clientId = 1, level = own } }, 1, isHelped: false);
        first.heroLevel = 1;
        Assert.Equal(expected, Array.Find(setup.matchingResult.connectedPlayers, player => !player.isBot)!.user.hero.level);
    }

    /// <summary>Otherwise a player who was beaten within a minute could keep the referee busy for hours.</summary>
    [Fact]
    public void RefereeStopsSoonAfterTheEndOfTheBattle()
    {
        var campaign = records.Get<CampaignMapInfo>().First();
        var battle = CampaignReferee.Play(new CampaignMatch(campaign, 0, AIComplexity.Expert).Prepare(records, CreatePerson(1), 1, isHelped: false),
            new() { ticks = ReplayData.MaxTicks });
        Assert.True(battle.isOver);
        Assert.InRange(battle.tick, 1, ReplayData.MaxTicks / 10);
    }

    /// <summary>A modified game can report an invented victory every second.</summary>
    [Fact]
    public async Task InventedVictoriesAreLoggedOnlyOnce()
    {
        using var server = new GameServer(new MemoryStore(), records: records);
        var player = new Player(server);
        player.Do(Calls.Profile.Get, new ProfileRequestTO()); // creates the player's first hero
        var person = await server.players.Read(player.id);
        var (map, told) = (records.Get<CampaignMapInfo>().First().maps[0].mapInfo!.mapId, new List<string>());
        Log.Written += Note;
        for (var i = 1; i < 4; i++) await server.referee.Judge(person!, new() { id = i, game = map, stars = 1, ticks = 30, win = true }, "");
        Log.Written -= Note;
        Assert.Single(told);

        void Note(LogLevel level, string text, Exception? error)
        {
            if (level >= LogLevel.Warning) told.Add(text);
        }
    }

    private static Matching.UserInfo CreatePerson(int seed)
    {
        var userInfo = new Matching.UserInfo { id = 1001, hero = new() { clientId = 1 + seed % 8 } };
        if (seed % 3 != 0) RandomProgress.Give(userInfo, records, seed);
        return userInfo;
    }
}
