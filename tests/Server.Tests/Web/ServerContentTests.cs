using System.Collections.Concurrent;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Cluster.Machines;
using KX.Content;
using KX.Engine;
using Server.Economy;
using Server.Machines;
using Server.People;
using Server.Tests.Battles.Played;
using Server.Tests.People;
using Server.Web;
using VL2.Database;
using VL2.ServerApi;

namespace Server.Tests.Web;

/// <summary>Tests the changes that a server's owner writes into the folder "content", next to the players' data.</summary>
public sealed class ServerContentTests : IDisposable
{
    private readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void AllFaultsInRecordsAndTextsAreNamedWithTheirFilesAndLines()
    {
        var (way, lists) = (string.Concat(Enumerable.Repeat(".0", 55)), $"{new string('[', 55)}0{new string(']', 55)}");
        (string file, string text, string error)[] cases =
        [
            ("texts/en.json", "{\n\"Hill|Name\": 5 }", "(2): 5 stands where a text belongs"),
            ("texts/de.json", "{\n\"Hill|Name\": \"{0,900000}\" }", "(2): Braces can only contain a number"),
            ("texts/es.json", "{\n\"Hill|Name\": \"{{?Shop:0},900000}\" }", "(2): Braces can only contain a number"),
            ("texts/fr.json", "{\n\"Login|Text\": \"The castle has moved here\" }", "(2): Servers can't change texts about servers"),
            ("texts/it.json", "{\n\"Links|GAME\": \"play.example.org\" }", "(2): This isn't an address"),
            ("texts/ru.json", "{\n\n", "(3): "),
            ("numbers.json", "{\n\"castle-cost\": 12 }", "(2): No record names the key"),
            ("data/skills/hail.json", "{\n\"levels.9.level\": 5 }", "(2): There is no place \"levels.9.level\""),
            ("data/skills/smoke.json", "{\n\"levels.0.skill.skillDescription.cost\": -90 }", "(2): The cost of a card can't be negative"),
            ("data/learning/trees/judge.json", "{\n\"grid.width\": 0 }", "(1): 0 x 4 cells are 0, and here are 20"),
            ("data/learning/trees/marshal.json", "{\n\"grid.items.0\": { \"tag\": 1, \"connections\": [1] } }",
                "(2): The skill 1 can't be learned, because it requires itself"),
            ("data/skills/chains.json", "{\n\"allowedSlots\": 5 }", "(2): HeroEquipSkillHeader has no field"),
            ("data/heroes/marshal.json", "{\n\"iconResource\": \"../../secret\" }", "(2): There is no picture"),
            ("data/heroes/judge.json", "{\n\"title\": \"Nobody|Name\" }", "(2): There is no text"),
            ("data/skills/ambush.json", $"{{\n\"title\": {lists},\n\"title{way}\": {lists} }}", "(3): There is no place \"title.0.0"),
            ("data/maps/z.json", "{\n\"like\": \"maps/three-wells\", \"id\": 501, \"mapId\": 901 }", "(2): content/data/"),
            ("data/maps/three-wells.json", "{\n\"players\": [] }", "(2): Such a map is made for 2 to"),
            ("data/maps/eight-lanterns.json", "{\n\"mapData.environment.battleRoyal.points\": null }", "(1): \"nextIndex\" counts"),
            ("data/opponents/worth.json", "{\n\"newSmithy\": [] }", "(2): The list needs at least one number"),
            ("data/races/delvers.json", "{\n\"skinsInfo.header.data.unit\": null }", "(1): The units need a look"),
            ("data/input/battle.json", "{\n\"keyboardsItems\": [] }", "(1): No server can have its own InputConfig"),
            ("data/things/spoon.json", "{\n\"like\": \"things/wooden-sword\", \"id\": 90001, \"clientId\": 900, \"wayToWin\": \"\" }",
                "(2): The text that explains how to win it is missing"),
            ("data/scenery/three-wells.json", "{\n\"hills\": [{ \"height\": 1e9 }] }", "(2): \"height\" is at least 0"),
            ("pictures/hero/marshal.png", "GIF89a", "(1): This picture is no PNG"),
        ];
        foreach (var (file, text, _) in cases) Write(file, text);
        var reported = Assert.Throws<InvalidDataException>(() => ServerContentCheck.Run(Find())).Message.Split('\n');
        Assert.All(cases, one => Assert.Contains(reported, line => line.StartsWith($"{folder["content"]}/{one.file}{one.error}")));
    }

    /// <summary>A few thousand characters could expand to a hundred million values.</summary>
    [Fact]
    public void RecordsThatCopyEachOtherAreLimited()
    {
        Write("data/maps/a.json", $$"""{ "like": "maps/three-wells", "players": [{{string.Join(',', Enumerable.Repeat("{}", 50_000))}}] }""");
        for (var i = 0; i < 100; i++) Write($"data/maps/a{i}.json", """{ "like": "maps/a" }""");
        Assert.EndsWith("records refer to others with \"like\"", Assert.Throws<InvalidDataException>(() => ServerContentCheck.Run(Find())).Message);
    }

    /// <summary>A few KB of image files could take gigabytes once they are decoded.</summary>
    [Fact]
    public void TheMemoryForServerPicturesIsLimited()
    {
        byte[] head = [0x89, .. "PNG\r\n"u8, 0x1a, (byte)'\n', 0, 0, 0, 13, .. "IHDR"u8, 0, 0, 4, 0, 0, 0, 4, 0];
        Directory.CreateDirectory(folder["content/pictures/own"]);
        for (var i = 10; i < 80; i++) File.WriteAllBytes(folder[$"content/pictures/own/{i}.png"], head);
        var reported = Assert.Throws<InvalidDataException>(() => ServerContentCheck.Run(Find())).Message;
        Assert.StartsWith($"{folder["content"]}/pictures/own/", Assert.Single(reported.Split('\n')));
    }

    [Theory]
    [InlineData("quests.json", "{\n\"daily.rewards.0.gold\": \"much\" }", "(2): \"much\" stands where a whole number belongs")]
    [InlineData("quests.json", "{\n\"daily.rewards.0.gold\": -40 }", "(2): Amounts can't be negative")]
    [InlineData("quests.json", "{\n\"daily.road.0\": { \"gold\": 0 } }", "(1): \"road\" can't be empty or 0")]
    [InlineData("merchant.json", "{\n\"everyDays\": 0 }", "(2): \"everyDays\" can't be empty or 0")]
    [InlineData("accountTree.json", "{\n\"branches\": [] }", "(2): \"branches\" can't be empty or 0")]
    [InlineData("accountTree.json", "{\n\"branches.0.skills.0.after\": [\"Bld_Defence_Village\"] }",
        "(1): Bld_Village_Capacity can't be reached in the tree")]
    [InlineData("ratings.json", "{\n\"road.3.reward.chest\": \"None\" }", "(2): This chest is none of Pouch, Satchel")]
    [InlineData("gifts.json", "{\n\"welcome.5.chest\": {} }", "(2): This chest is none of Pouch, Satchel")]
    [InlineData("matches.json", "{\n\"chests.0\": \"None\" }", "(1): \"chests\" can't be empty or 0")]
    [InlineData("roulette.json", "{ \"fields.0.percent\": 2147483647, \"fields.1.percent\": 2147483647, \"fields.2.percent\": 2147483647 }",
        "(1): The chances add up to 3000000")]
    [InlineData("seasonPass.json", "{\n\"seasonDays\": 0 }", "(2): \"seasonDays\" is at least 1 and at most 10000")]
    [InlineData("heroes.json", "{\n\"levels.0.rank\": 0 }", "(2): Heroes have the ranks 1 to ")]
    [InlineData("quest.json", "{}", "(1): The server doesn't use this file")]
    [InlineData("events/own/feast.json", "{}", "(1): \"number\" is missing")]
    public void AFaultInTheEconomyIsNamed(string file, string text, string error)
    {
        Write($"economy/{file}", text);
        var reported = Assert.Throws<InvalidDataException>(() => EconomyReader.Load(Find(), SeededMatch.records)).Message;
        Assert.Contains($"{folder["content"]}/economy/{file}{error}", reported);
    }

    /// <summary>Owners write the highest number they know for something without a limit. Players must still be able to sign in and play.</summary>
    [Fact]
    public void TooHighNumbersAreLoweredToTheLimit()
    {
        (string file, string place, string number, int counts)[] cases =
        [
            ("start.json", "reward.gold", "2000000000", 1_000_000_000),
            ("start.json", "reward.gems", "2147483648", 1_000_000_000),
            ("start.json", "reward.premiumDays", "2147483647", 1_000_000),
            ("start.json", "reward.gearPieces", "1e12", 1000),
            ("matches.json", "win.gold", "2147483647", 1_000_000_000),
            ("matches.json", "win.experience", "2147483647", 10_000),
            ("heroLeagues.json", "places", "2147483647", 10_000),
            ("heroLeagues.json", "prizes.3.place", "2147483647", 10_000),
            ("heroLeagues.json", "rivals.matches", "2147483647", 10_000),
            ("quests.json", "season.everyDays", "2147483647", 10_000),
            ("shop.json", "gemsPerGold", "1e40", 1_000_000_000),
            ("events/open-stage.json", "trials.points.1", "2147483647", 1_000_000),
            ("events/meadow.json", "days", "2147483647", 1000),
        ];
        foreach (var file in cases.GroupBy(one => one.file))
            Write($"economy/{file.Key}", $"{{ {string.Join(",\n", file.Select(one => $"\"{one.place}\": {one.number}"))} }}");
        Write("economy/variants/again.json", """{ "name": "Again", "percent": 50, "lines": [] }"""); // for some players all tables are loaded again
        EconomyData economy = null!;
        var reported = CollectLog(() => economy = EconomyReader.Load(Find(), ServerContentCheck.Run(Find())));
        Assert.Equal(cases.GroupBy(one => one.file).SelectMany(file => file.Index().Select(one
            => $"{folder["content"]}/economy/{file.Key}({one.Index + 1}): {one.Item.number} is too high, and counts as {one.Item.counts}")).Order(),
            reported.Order());

        var simulation = new PlayerSimulation(economy: economy);
        Assert.Equal((1_000_000_000, int.MaxValue), (simulation[Currency.Gold], simulation.profile.premium!.secs));
        simulation.Change(person => Assert.Equal(1000, person.gear.Values.Sum()));
        simulation.Win(3);
        Assert.Equal(int.MaxValue, simulation[Currency.Gold]);
    }

    /// <summary>Missing any of these would cause errors for players on that server, or stay in their documents for good.</summary>
    [Fact]
    public void MissingPartsOfEventsAndRewardsAreReportedAtTheStart()
    {
        (string file, string text, string error)[] cases =
        [
            ("events/taken.json", "{ \"name\": \"Harvest\", \"days\": 7, \"weeks\": [3],\n\"number\": 101 }",
                "(2): Each event needs a number of its own, up to 999. 901 is free"),
            ("events/silent.json", "{ \"number\": 902, \"days\": 7, \"weeks\": [3],\n\"name\": \"Plums\" }",
                "(2): The text Event|PlumsEnd is missing"),
            ("events/unseen.json", "{ \"number\": 903, \"name\": \"Harvest\", \"days\": 7, \"weeks\": [3],\n\"picture\": \"event/plums\" }",
                "(2): There is no picture event/plums"),
            ("events/never.json", "{ \"number\": 904, \"name\": \"Harvest\", \"days\": 7,\n\"weeks\": [53] }",
                "(2): With this value the event never takes place"),
            ("quests.json", "{\n\"daily.rewards.0\": { \"hero\": 99 } }", "(2): There is no such hero"),
            ("campaign.json", "{\n\"souvenirs.2.hero\": 99 }", "(2): There is no such hero"),
            ("roulette.json", "{\n\"fields.0.percent\": 0 }", "(1): The chances add up to 76%"),
            ("heroes.json", "{\n\"all.0.onlyInEvents\": true, \"all.1.onlyInEvents\": true }",
                "(1): New players have no hero: at least one needs \"unlockLevel\": 1, and no \"onlyInEvents\""),
            ("freeUses.json", """{ "all": [{ "codes": [4, 9, 19, 25, 26, 27, 28] }] }""", "(1): The price of further uses is missing: \"further\""),
        ];
        foreach (var (file, text, _) in cases) Write($"economy/{file}", text);
        var reported = Assert.Throws<InvalidDataException>(() => EconomyReader.Load(Find(), ServerContentCheck.Run(Find()))).Message.Split('\n');
        Assert.All(cases, one => Assert.Contains($"{folder["content"]}/economy/{one.file}{one.error}", reported));
        Assert.All(reported, line => Assert.StartsWith(folder["content"], line)); // also the message about two events with the same number
    }

    /// <summary>These files were written when lists were shorter, and when some entries that nothing depends on weren't required yet.</summary>
    [Fact]
    public void FilesForThePreviousVersionStillWork()
    {
        var tier = """{ "runes": 90, "reward": { "gold": 90 } }""";
        Write("economy/offers.json", """{ "all.12.steps.0.price.gold": 20 }""");
        Write("economy/freeUses.json", """{ "all.2.reward.chest": "Satchel" }""");
        Write("economy/start.json", """{ "features.5.matches": 1000000000 }"""); // closed to everybody
        Write("economy/matches.json", """{ "chests.0": "Trunk" }""");
        Write("economy/accountTree.json", $$"""{ "branches.0.tiers": [{{tier}}, {{tier}}, {{tier}}, {{tier}}] }""");
        Write("data/heroes/burrower.json", """{ "keepsake.row": 1 }"""); // overlaps another piece of gear
        Write("data/learning/trees/marshal.json", """{ "grid.items.18": {} }"""); // another skill leads there
        var (records, economy) = (SeededMatch.records, (EconomyData)null!);
        var reported = CollectLog(() => economy = EconomyReader.Load(Find(), records = ServerContentCheck.Run(Find())));

        Assert.Equal(20, Array.Find(economy.offers.all, offer => offer.occasion == Offers.Occasion.Daily)!.steps[0].price.CountOf<Gold>());
        Assert.Equal(ChestKind.Satchel, economy.freeUses.Find(FreeUse.MatchChest).reward!.OfType<Chest>().Single().kind);
        Assert.Null(economy.start.features[5].earlier);
        Assert.Empty(economy.matches.firstChests);
        Assert.Equal(4, economy.accountTree.branches[0].tiers.Length);
        Assert.Equal(1, records.FindHero(7)!.keepsake!.row);
        Assert.True(records.FindHero(1)!.heroPassiveGraph!.grid.items[18].IsEmpty());
        Assert.Equal(["accountTree.json(1)", "marshal.json(1)"], reported.Select(line => line.Split(": ")[0].Split('/')[^1]).Order());
    }

    /// <summary>Players would otherwise see pages of features that the server doesn't open. The newest features can't be in an old list.</summary>
    [Fact]
    public void FeaturesMissingInTheServerContentStayLocked()
    {
        Write("economy/start.json", """
            { "features": [{ "name": "Quests", "matches": 0 }, { "name": "Forge", "matches": 9 }, { "name": "Forge", "matches": 5 },
                { "name": "Shop", "matches": 1000000000, "earlier": 5 }] }
            """);
        var economy = (EconomyData)null!;
        var reported = CollectLog(() => economy = EconomyReader.Load(Find(), ServerContentCheck.Run(Find())));
        var profile = new PlayerSimulation(economy: economy).profile;
        Assert.Equal(1L << (int)FeatureId.Quests | 1L << (int)FeatureId.PlayerLevel | 1L << (int)FeatureId.Knowledge, profile.features);
        Assert.Equal(Enum.GetValues<FeatureId>().Length - 3, profile.closedFeatures!.Length);
        Assert.Null(economy.start.Find(FeatureId.Shop)!.earlier); // the owner has copied it, but the market is closed for everybody
        Assert.Equal(["These features aren't in the list", "There is another line for Forge", "Before the bags open (Gear)"],
            reported.Select(line => line.Split(": ")[1].Split(',')[0]));
    }

    /// <summary>An owner's complete list can be older than some free helps. Games then don't get these, and show no buttons for them.</summary>
    [Fact]
    public void FreeUsesMissingInTheServerContentAreNotOffered()
    {
        Write("economy/freeUses.json", """{ "all": [{ "codes": [4, 9, 19, 25, 26, 27, 28], "further": { "gems": 3 } }] }""");
        var simulation = new PlayerSimulation(economy: EconomyReader.Load(Find(), ServerContentCheck.Run(Find())));
        Assert.DoesNotContain(simulation.profile.availablePlacement!, use => use.name is "12" or "24");
        Assert.Equal(ErrorCode.NOT_FOUND, simulation.player.Fail(Calls.Rewards.TakeFreeUse, new AdVideoTO { srcId = (int)FreeUse.Wait }));
    }

    [Fact]
    public void ASeasonCanLastLongerThanAYear()
    {
        Write("economy/seasonPass.json", """{ "seasonDays": 400 }""");
        Assert.NotNull(new PlayerSimulation(economy: EconomyReader.Load(Find(), ServerContentCheck.Run(Find()))).profile);
    }

    /// <summary>Server owners use the event in the guide as a template.</summary>
    [Fact]
    public void TheEventOfTheGuideCanBePlayed()
    {
        var guide = File.ReadAllText(ContentFolder.Of("economy/events/README.md")).Split("```");
        Write("economy/events/plums.json", guide[1]["json".Length..]);
        Write("texts/en.json", guide[3]["json".Length..]);
        Assert.Equal("Plums", EconomyReader.Load(Find(), ServerContentCheck.Run(Find())).FindEvent(901)?.name);
    }

    /// <summary>An old game may not be able to read this server's texts.</summary>
    [Fact]
    public async Task OutdatedGameReceivesTheDownloadAddress()
    {
        Write("texts/ru.json", """{ "Links|GAME": "https://play.example.org/game" }""");
        using var server = new GameServer(TestStore.Open(), records: SeededMatch.records, content: Find());
        var request = JSON.Serialize(new RequestData<AuthTO>(new() { api = Constants.API_LEVEL - 1 }));
        var answer = JSON.Deserialize<ResponseData<AuthResponseTO>>(await server.calls.Answer(new(Calls.SignIn.Authorize.path), request))!;
        Assert.Equal((ErrorCode.NEED_CLIENT_UPGRADE, "https://play.example.org/game"), (answer.error!.code, answer.error.obj));
    }

    /// <summary>A new text can belong to a new record. If there is none, the name of an existing text was probably misspelled.</summary>
    [Fact]
    public void UnusedServerTextsAreReported()
    {
        Write("texts/en.json", """{ "Marshal|Name": "Old Barrel", "Marshall|Name": "Old Barrel", "Grove|Name": "Our grove" }""");
        Write("data/maps/grove.json", """{ "like": "maps/two-fords", "id": 90001, "mapId": 901, "title": "Grove|Name" }""");
        Assert.Contains("\"Marshall|Name\"", Assert.Single(CollectLog(() => ServerContentCheck.Run(Find()))));
    }

    /// <summary>The text may have been written when it could still be changed, and all the other texts still apply.</summary>
    [Fact]
    public void ChangesOfFixedTextsAreReportedAndIgnored()
    {
        Write("texts/en.json", """{ "Marshal|Name": "Old Barrel", "Common|Ok": "Aye" }""");
        Assert.Contains("Servers can't change the text \"Common|Ok\"", Assert.Single(CollectLog(() => ServerContentCheck.Run(Find()))));
    }

    /// <summary>Several servers can share their players, who would then pay different prices.</summary>
    [Fact]
    public void DifferentPricesOnAnotherServerAreLogged()
    {
        Write("economy/quests.json", """{ "daily.rewards.0.gold": 40 }""");
        var economy = EconomyReader.Load();
        var self = new ServerInfo(1, "here", 4670, "the same", 0, false) { content = new Rulebook(economy, null, null).fullHash };
        var other = self with { host = folder.path, content = new Rulebook(economy, null, Find()).fullHash };
        Assert.Contains("other prices", Assert.Single(CollectLog(() => ClusterMembershipLog.Compare(self, other))));
        Assert.Empty(CollectLog(() => ClusterMembershipLog.Compare(self, self with { host = folder.path })));
    }

    [Fact]
    public void ServerWithInvalidContentDoesNotStart()
    {
        Write("data/skills/hail.json", "{ \"allowedSlots\": 5 }");
        var options = new ServerOptions { folder = folder.path, port = 0 };
        Assert.Contains("hail.json(1)", Assert.Throws<InvalidDataException>(() => RunningServer.TryStart(options)).Message);
        Write("program.exe", "");
        Assert.Contains("program.exe", Assert.Throws<InvalidDataException>(() => RunningServer.TryStart(options)).Message);
    }

    [Fact]
    public async Task GamesReceiveChangedTextsButNotTheEconomy()
    {
        Write("texts/en.json", """{ "Marshal|Name": "Old Barrel" }""");
        Write("economy/quests.json", """{ "daily.rewards.0.gold": 40 }""");
        using var server = RunningServer.TryStart(new() { folder = folder.path, port = 0 })!;
        var guest = new Guest("127.0.0.1", server.port);
        var entry = await guest.Call(Calls.SignIn.GetEntryPoint, new EntryPointTO());
        var pack = (await guest.Call(Calls.SignIn.GetContent, new ModelTO())).pack;
        var content = ServerContent.Read(Convert.FromBase64String(pack!), "pack");
        Assert.Equal(($"http://127.0.0.1:{server.port}", content.mark), (entry.dataHost, entry.dataMark));
        Assert.Equal(["en"], content.FindIn("texts"));
        Assert.Empty(content.FindIn("economy"));
        await guest.Search(); // different texts don't change the rules
    }

    /// <summary>All of them connect at the same time, from one address.</summary>
    [Fact]
    public async Task ManyPlayersAtOneAddressCanLoadLargeContent()
    {
        Write("pictures/own/grove.png", "");
        File.WriteAllBytes(folder["content/pictures/own/grove.png"], RandomNumberGenerator.GetBytes(ServerContent.MaxBytes));
        using var server = new GameServer(TestStore.Open(), records: SeededMatch.records, content: Find());
        using var web = new WebServer(Task.FromResult(server), new ServerOptions { port = 0 });
        using var client = new HttpClient();
        var answers = await Task.WhenAll(Enumerable.Range(0, 30).Select(_ => Ask()));
        Assert.All(answers, response => Assert.Equal(HttpStatusCode.OK, response.StatusCode));
        foreach (var response in answers) response.Dispose();

        // none of them has read the content yet
        Task<HttpResponseMessage> Ask() => client.SendAsync(new(HttpMethod.Post, $"http://127.0.0.1:{web.port}/{Calls.SignIn.GetContent.path}")
        {
            Content = new StringContent("""{"data":{}}""", Encoding.UTF8, "application/json"),
        }, HttpCompletionOption.ResponseHeadersRead);
    }

    /// <summary>What is logged about this folder meanwhile. Other tests write to the log, too.</summary>
    private string[] CollectLog(Action act)
    {
        var logged = new ConcurrentQueue<string>();
        Log.Written += Listen;
        act();
        Log.Written -= Listen;
        return [.. logged];

        void Listen(LogLevel level, string text, Exception? error)
        {
            if (text.Contains(folder.path)) logged.Enqueue(text);
        }
    }

    private ServerContent Find() => ServerContent.Find(folder["content"])!;

    private void Write(string name, string text)
    {
        var file = folder[$"content/{name}"];
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
