using System.Text;
using Server.People;
using Server.Store;
using Server.Tests.People;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class ProfileTests
{
    // Accounts on other platforms, and news that there are none of.
    private static readonly string[] empty =
    [
        "platform", "platformId", "steamId", "appleId", "androidId", "nswitchId", "psnId", "facebookId",
        "seasonCompletion",
    ];

    [Fact]
    public void AllSectionsAreFilled()
    {
        var profile = new PlayerSimulation().profile;
        Assert.Equal(0, profile.updateMask);
        var missing = typeof(ProfileResponseTO).GetFields().Where(field => field.GetValue(profile) == null).Select(field => field.Name);
        Assert.Equal(empty.Order(), missing.Order());
        Assert.Equal([(1, 300), (2, 20)], profile.currencies!.Select(part => (part.clientId, part.count)));
        Assert.Equal([1, 2], profile.heroes!.Select(hero => hero.clientId));
    }

    [Fact]
    public void ProfileContainsOnlyRequestedSections()
    {
        const long Mask = (long)(ProfileRequestMask.Resources | ProfileRequestMask.Skills);
        var profile = new PlayerSimulation().player.Call(Calls.Profile.Get, new ProfileRequestTO { updateMask = Mask });
        Assert.Equal(Mask, profile.updateMask);
        Assert.NotNull(profile.currencies);
        Assert.Null(profile.heroes);
    }

    /// <summary>A player's name on another network becomes part of an address, and must not lead anywhere else.</summary>
    [Theory]
    [InlineData("ann_baker.2-b", null)]
    [InlineData("", ErrorCode.VALIDATION)]
    [InlineData("..", ErrorCode.VALIDATION)]
    [InlineData("ann/../eve", ErrorCode.VALIDATION)]
    [InlineData("ann?start=1", ErrorCode.VALIDATION)]
    [InlineData("аnn", ErrorCode.VALIDATION)] // with a Cyrillic "а"
    public void ProfileShowsOnlyValidSocialAccounts(string name, ErrorCode? error)
    {
        var ann = new Player();
        var bob = new Player(ann.server);
        Assert.Equal(error, ann.Ask(Calls.Profile.AddSocial, new ProfileSocialsAddItemTO { networkId = 2, account = name }));
        Assert.Equal(ErrorCode.NOT_FOUND, ann.Ask(Calls.Profile.AddSocial, new ProfileSocialsAddItemTO { networkId = 9, account = "ann" }));
        Assert.Equal(error == null ? [(2, name)] : [], Look());
        ann.Do(Calls.Profile.RemoveSocial, new ProfileSocialsRemoveItemTO { networkId = 2 });
        Assert.Empty(Look());

        IEnumerable<(int, string)> Look()
            => bob.Call(Calls.Profile.GetOtherPlayer, new() { id = ann.id }).socials!.items!.Select(item => (item.networkId, item.account!));
    }

    [Fact]
    public void SavingLongClientDataIsRateLimited()
    {
        var simulation = new PlayerSimulation();
        Save(200_000, null);
        Save(10, null);
        Save(200_000, ErrorCode.NOT_AVAILABLE);
        Assert.Equal(10, simulation.profile.binData!.binData!.Length);
        simulation.now += 5000;
        Save(200_001, ErrorCode.VALIDATION);
        Save(200_000, null);
        Assert.Equal(200_000, simulation.profile.binData!.binData!.Length);

        void Save(int length, ErrorCode? error)
        {
            var request = new BinDataTO { binData = new('x', length) };
            if (error == null) simulation.player.Do(Calls.Profile.SaveClientData, request);
            else Assert.Equal(error, simulation.player.Fail(Calls.Profile.SaveClientData, request));
        }
    }

    [Fact]
    public void QuestsOpenAfterSomeMatchesWhoeverWinsThem()
    {
        var simulation = new PlayerSimulation();
        var needed = simulation.economy.start.Find(FeatureId.Quests)!.matches;
        for (var played = 0; played < needed; played++)
        {
            Assert.Equal((false, needed - played), Read());
            simulation.Play(won: played % 2 == 0);
        }
        Assert.Equal((true, 0), Read());

        (bool isOpen, int matchesLeft) Read() => ((simulation.profile.features >> (int)FeatureId.Quests & 1) != 0,
            Array.Find(simulation.profile.closedFeatures!, feature => feature.clientId == (int)FeatureId.Quests).matchesLeft);
    }

    /// <param name="document">How the player's document tells when they joined.</param>
    [Theory]
    [InlineData("{}", 5, true)]
    [InlineData("""{"meetsPartsLater":false}""", 5, true)]
    [InlineData("""{"meetsPartsLater":true}""", 5, true)]
    [InlineData("""{"meetsPartsLater":true}""", null, false)]
    [InlineData("""{"featureSchedule":1}""", 5, false)]
    public void PlayersWithAnOlderScheduleKeepTheSeasonUnlocked(string document, int? earlier, bool isOpen)
    {
        var simulation = new PlayerSimulation();
        var season = simulation.economy.start.Find(FeatureId.Season)!;
        (season.earlier, season.matches) = (earlier, 12);
        simulation.Change(person => person.featureSchedule = PersonSerializer.Read(Encoding.UTF8.GetBytes(document)).featureSchedule);
        simulation.Win(6);
        Assert.Equal(isOpen, (simulation.profile.features >> (int)FeatureId.Season & 1) != 0);
        Assert.Equal(isOpen ? 0 : 6,
            Array.Find(simulation.profile.closedFeatures!, feature => feature.clientId == (int)FeatureId.Season).matchesLeft);
    }

    [Fact]
    public void NewPlayersUseTheLatestFeatureSchedule()
        => new PlayerSimulation().Change(person => Assert.Equal(FeatureUnlocks.Schedule, person.featureSchedule));

    [Fact]
    public void FreeMatchChestIsAvailableOnlyAfterAMatch()
    {
        var (simulation, use) = (new PlayerSimulation(), new AdVideoTO { srcId = (int)FreeUse.MatchChest });
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, use));
        simulation.Play(won: false);
        Assert.Single(simulation.player.Call(Calls.Rewards.TakeFreeUse, use).drops!);
    }

    [Fact]
    public void FreeGoldIsAvailableOnceADay()
    {
        var simulation = new PlayerSimulation();
        Assert.Equal(1, Count());
        simulation.player.Call(Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = (int)FreeUse.Gold });
        Assert.Equal(0, Count());
        Assert.Equal(ErrorCode.NOT_AVAILABLE, simulation.player.Fail(Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = (int)FreeUse.Gold }));
        simulation.PassDays(1);
        Assert.Equal(1, Count());

        int Count() => Array.Find(simulation.profile.availablePlacement!, use => use.name == $"{(int)FreeUse.Gold}")!.countRemaining;
    }

    [Fact]
    public void SharedDataCannotClaimAdministratorRights()
    {
        var simulation = new PlayerSimulation();
        simulation.player.Call(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = """{"c":3,"i":true,"a":true}""" });
        Assert.Equal("""{"c":3,"i":true,"n":false,"a":false}""", simulation.profile.sharedData);
        Assert.Equal(ErrorCode.VALIDATION, simulation.player.Fail(Calls.Profile.SetSharedData, new ProfileSetSharedDataTO { data = "admin" }));
    }

    [Fact]
    public void OtherPlayersSeeProgressButNoPrivateData()
    {
        const int Secret = 4_242_424;
        var simulation = new PlayerSimulation();
        simulation.Win(3);
        simulation.PassDays(2);
        simulation.Change(person =>
        {
            foreach (var currency in person.balance.Keys) person.balance[currency] = Secret;
            (person.glyphs, person.language, person.renamings, person.memory, person.premium.until) = (Secret, Secret, Secret, $"{Secret}", Secret);
            person.keys.Add($"name:{Secret}");
            person.articlesTaken.Add(Secret);
            var hero = person.heroes[0];
            (hero.souls, hero.passes, hero.roadTaken) = (Secret, [Secret], [Secret]);
            person.wardrobe.heroes[hero.clientId] = new() { owned = [Secret] };
        });
        var seen = new Player(simulation.player.server).Call(Calls.Profile.GetOtherPlayer, new IdTO { id = simulation.player.id });
        Assert.DoesNotContain($"{Secret}", JSON.Serialize(seen));
        Assert.All(seen.heroes!, hero => Assert.Null(hero.trophyRoad)); // it would show what the player has paid for
        Assert.Equal([simulation.profile.leagueRating, simulation.profile.leagueRating, simulation.profile.leagueRating],
            seen.stat!.ratingDays!.TakeLast(3));
        Assert.Equal((3, 3), (seen.stat.seasons!.Single().total.victoryCount, seen.heroes![0].stat!.total!.total.victoryCount));
    }

    [Fact]
    public void DeletedAccountCannotBeFoundOrUsed()
    {
        var simulation = new PlayerSimulation();
        var other = new Player(simulation.player.server);
        Assert.Equal(simulation.player.id, other.Call(Calls.Profile.GetOtherPlayer, new IdTO { id = simulation.player.id }).userId);
        simulation.player.Call(Calls.Profile.Delete);
        Assert.Equal(ErrorCode.NOT_FOUND, other.Fail(Calls.Profile.GetOtherPlayer, new IdTO { id = simulation.player.id }));
        Assert.Equal(ErrorCode.NOT_AUTHORIZED, simulation.player.Fail(Calls.Profile.Get, new ProfileRequestTO()));
        Assert.Null(simulation.player.server.players.Read(simulation.player.id).GetBlocking()!.name);
    }

    /// <summary>A player's name also appears in the match records of others.</summary>
    [Fact]
    public async Task MatchRecordsDontContainNamesOfDeletedPlayers()
    {
        var ann = new PlayerSimulation();
        var bob = new Player(ann.player.server);
        HistoryListTO.HistoryItem.Player[] players = [new() { userInfo = new() { userId = ann.player.id, name = "Ann" } },
            new() { userInfo = new() { userId = bob.id, name = "Bob" } }];
        var game =
            new GameHistoryTO
            {
                match = new()
                {
                    connectedPlayers = [.. from channel in new[] { 0, 1 }
                select new Matching.PlayerConnectionInfo { user = new() { id = LocalGuestId.Of(ann.player.id, channel), name = "Ann" } }]
                }
            };
        await bob.server.history.Add(new() { matchId = 7, players = players }, game);
        ann.player.Call(Calls.Profile.Delete);
        var match = bob.Call(Calls.Matches.GetHistory, new IdTO { id = bob.id }).list!.Single();
        Assert.Equal([(null, true), ("Bob", false)], match.players!.Select(player => (player.userInfo!.name, player.userInfo.hasLeft)));
        Assert.All(bob.Call(Calls.Matches.GetCommands, new IdTO { id = 7 }).match!.connectedPlayers, player => Assert.Equal("", player.user.name));
    }
}
