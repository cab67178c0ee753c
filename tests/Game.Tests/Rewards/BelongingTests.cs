using System.Text.Json;
using Game.Tests.Online;
using KX.Engine;
using Server;
using Server.Economy;
using Server.People;
using Server.Store;
using VL2.Database;
using VL2.Rewards;
using VL2.ServerApi;

namespace Game.Tests.Rewards;

/// <summary>Tests everything that players can get, including what the game's content doesn't give yet.</summary>
public sealed class BelongingTests : NewcomerTest
{
    private const int Satchel = 12, Fair = 900, SomeDay = 100;

    private static readonly JsonSerializerOptions format = new() { IncludeFields = true };
    private static readonly Lazy<MatchRecords> records = new(MakeRecords);
    private static readonly Lazy<EconomyData> economy = new(MakeEconomy);

    /// <summary>The game counts points only for events that it knows.</summary>
    public BelongingTests() => player.SetInfo(new()
    {
        userId = player.serverUserId,
        name = player.userName,
        updateMask = (long)ProfileRequestMask.Challenges,
        features = 1L << (int)FeatureId.Season | 1L << (int)FeatureId.Events, // their points are counted only with these features
        challenges = new() { items = [.. player.challenges.items, new() { id = Fair, phase = (int)ChallengePhase.Active }] },
    });

    public static TheoryData<string> kinds => [.. Belonging.kinds.Keys.Order()];

    [Theory]
    [MemberData(nameof(kinds))]
    public void EachRewardKindIsSavedSentAndShown(string kind)
    {
        using var server = new GameServer(new MemoryStore(), economy: economy.Value, records: records.Value);
        var person = new Person { today = new() { number = SomeDay }, heroes = [new() { clientId = 1 }], cards = [new() { clientId = 1 }] };
        var (belonging, before) = (Make(kind), JsonSerializer.Serialize(person, format));

        // the reward can come by letter, and the result is sent to the game
        var reward = JsonSerializer.Deserialize<Reward>(JsonSerializer.Serialize<Reward>([belonging], format), format)!;
        var drop = JSON.Deserialize<DropItemResponseTO>(JSON.Serialize(new CallContext(server, person).Grant(reward)))!;
        person.chance = 0; // that the random number was used isn't a reward
        Assert.NotEqual(before, JsonSerializer.Serialize(person, format));
        if (belonging is Chest) Assert.Equal(Satchel, drop.chestId);
        else Assert.Subset(drop.slots!.Select(cargo => (GiftType)cargo.type).ToHashSet(), GetTypes(belonging));

        var pictures = drop.slots!.Select(cargo => $" {GameResourcesManager.Get(cargo).GetIcon()}").ToHashSet();
        if (DropEntry.Of([drop]).All(entry => entry.isPlain)) CheckFlight(drop, pictures);
        if (Array.Exists(DropEntry.Of([drop]), entry => entry.isGreat)) CheckReveal(drop, pictures);
    }

    [Theory]
    [InlineData(null, "Pays for ")]
    [InlineData("From the bees", "From the bees")]
    public void RewardTextReplacesDefaultDescription(string? text, string description)
    {
        var cargo = JSON.Deserialize<CargoTO>(JSON.Serialize(Cargoes.Of([new Gold { text = text }]).Single()))!;
        Assert.StartsWith(description, GameResourcesManager.Get(cargo).GetDescription());
    }

    /// <summary>Wherever an item is stored, a section of the profile or a separate record must report it.</summary>
    [Theory]
    [MemberData(nameof(kinds))]
    public async Task NextResponseReportsEachRewardKind(string kind)
    {
        using var server = new GameServer(new MemoryStore(), economy: economy.Value, records: records.Value);
        var entry = (await Ask<AuthResponseTO>(Calls.SignIn.Authorize, new AuthTO { guid = $"{Guid.NewGuid()}" })).data!;
        var known = (await Ask<ModelTO>(Calls.Profile.SetLanguage, new SetLanguageTO(), entry.token, known: 1)).i;
        await server.players.Change(entry.userId, null, person =>
        {
            new CallContext(server, person).Grant([Make(kind)]);
            return Task.FromResult("");
        });
        var changes = (await Ask<ModelTO>(Calls.Profile.SetLanguage, new SetLanguageTO(), entry.token, known)).changes!;
        var isReported = Array.Exists(typeof(ChangesTO).GetFields(), record => record.GetValue(changes) != null);
        Assert.True(isReported, $"Neither ProfileSections nor Changes contains {kind}");

        async Task<ResponseData<T>> Ask<T>(Call call, ModelTO request, string? token = null, int known = 0)
        {
            var text = await server.calls.Answer(new(call.path, token) { knownVersion = known }, JSON.Serialize(new RequestData<ModelTO>(request)));
            return JSON.Deserialize<ResponseData<T>>(text)!;
        }
    }

    /// <summary>Checks that a reward flies to its counter.</summary>
    private void CheckFlight(DropItemResponseTO drop, HashSet<string> pictures)
    {
        ChestsManager.OpenChestCustom([drop]);
        driver.Run(0.5f);
        Assert.All(pictures, picture => Assert.Contains($"counter{picture}", driver.Dump()));
        driver.Run(3);
    }

    /// <summary>Checks that a reward is visible when it comes out of a chest, at the latest in the summary.</summary>
    private void CheckReveal(DropItemResponseTO drop, HashSet<string> pictures)
    {
        (drop.chestId, drop.slots) = (Satchel, [.. drop.slots!, GiftKinds.Make(GiftType.Emotion, 8, 1)]); // there is a summary from two things on
        ChestsManager.OpenChestCustom([drop]);
        var seen = driver.Dump();
        while (!driver.Dump().Contains("All yours"))
        {
            driver.ClickAt(new(200, 200));
            driver.Run(4);
            seen += driver.Dump();
        }
        Assert.All(pictures, picture => Assert.Contains(picture, seen));
    }

    private static Belonging Make(string kind)
    {
        var belonging = (Belonging)Activator.CreateInstance(Belonging.kinds[kind])!;
        belonging.count = 3;
        if (belonging is UniqueReward thing) thing.id = 4; // nobody starts with it
        if (belonging is RankPass pass) (pass.id, pass.rank) = (1, 2);
        if (belonging is Skin skin) skin.look = 1;
        if (belonging is SkinPieces pieces) (pieces.raceId, pieces.skinIndex) = (1, 1);
        if (belonging is EventPoints points) points.id = Fair;
        if (belonging is EventTokens tokens) tokens.id = Fair;
        if (belonging is Chest chest) chest.kind = ChestKind.Satchel;
        return belonging;
    }

    private static HashSet<GiftType> GetTypes(Belonging belonging)
        => belonging is Skins ? [GiftType.SkinHero, GiftType.SkinHeroUnit, GiftType.SkinHeroBuilding] : [(GiftType)belonging.Show().type];

    /// <summary>The economy of the game with an event that never ends.</summary>
    private static EconomyData MakeEconomy()
    {
        var economy = EconomyReader.Load();
        var feature = economy.start.Find(FeatureId.Events)!;
        feature.matches = 0;
        economy.events =
        [
            new()
            {
                number = Fair, name = "Test", weeks = [.. Enumerable.Range(1, 52)], weekday = 1, days = 7, pass = [],
                boosters = new() { points = 10, slots = 1 },
            },
        ];
        return economy;
    }

    /// <summary>
    /// The records of the game with gear of all kinds, and with another look for the first hero, for their soldiers and for a building.
    /// </summary>
    private static MatchRecords MakeRecords()
    {
        var loader = new RecordLoader(ContentFolder.Of("data"), RecordClasses.ofMatches);
        var gear = Enum.GetValues<HeroInventoryItemRarity>()
            .Select(rarity => new HeroInventoryItemInfo { id = 9000 + (int)rarity, clientId = 1 + (int)rarity, rarity = rarity });
        var records = new MatchRecords(new RecordIndex([.. loader.Origins.Keys.OfType<DatabaseItemBase>(), .. gear], isForEverybody: true));
        var hero = records.FindHero(1)!;
        hero.skin!.items = [new() { skinIndex = 1 },
            new() { skinIndex = 2, challengeSeasons = [new() { challengeId = ChallengesTO.BattlePass, seasonId = 13 }] }];
        hero.race!.skinsInfo = new() { items = [new() { skinIndex = 1 }] };
        records.Get<BuildingParametersInfo>().First().skinsInfo = new() { items = [new() { skinIndex = 1, heroId = 1 }] };
        return records;
    }
}
