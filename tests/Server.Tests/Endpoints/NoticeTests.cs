using System.Text;
using System.Text.Json;
using Server.Notices;
using Server.Tests.Battles.Played;
using Server.Tests.Social;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Endpoints;

public sealed class NoticeTests : IDisposable
{
    private readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>One language is enough for such news, and a file with errors doesn't hide the others.</summary>
    [Fact]
    public void OwnersCanAddNews()
    {
        var player = new Player(new GameServer(TestStore.Open(), records: SeededMatch.records, owner: new() { notices = new(folder.path) }));
        var ofGame = Ask("ru");
        Assert.NotEmpty(ofGame);
        Assert.All(ofGame, item => Assert.False(item.isCommunity));
        Assert.NotEqual(ofGame[0].header, Ask("en")[0].header);

        File.WriteAllText(folder["2200-01-01-cup.json"],
            """
            {
              "date": "2200-01-01", "picture": "icon/cup", "until": "2200-01-02T20:00", "place": "hero/3",
              "en": { "title": "Cup", "text": ["At eight.", "Bring soup."] }
            }
            """);
        File.WriteAllText(folder["2200-01-01-race.json"], // with a byte order mark, as some editors write it
            """{ "date": "2200-01-01", "picture": "icon/cup", "ru": { "title": "Race", "text": [] } }""", Encoding.UTF8);
        File.WriteAllText(folder["2200-01-02-broken.json"], """{ "date": "tomorrow" }""");
        File.WriteAllText(folder["2200-01-02-lost.json"], """{ "date": "2200-01-02", "picture": "icon/cup", "place": "the moon" }""");
        var all = Ask("ru");
        Assert.Equal(ofGame.Length + 2, all.Length);
        var cup = all.Single(item => item.header == "Cup");
        Assert.Equal(("At eight.\n\nBring soup.", true, true), (cup.text, cup.isCommunity, cup.isEvent && cup.eventSecs > 0));
        Assert.Equal("hero/3", cup.customAction);
        Assert.Equal(all.Length, all.DistinctBy(item => item.createTs).Count()); // games use it to know which news were read

        NewsResponseItemTO[] Ask(string language) => player.Call(Calls.Friends.GetNews, new NewsGetTO { lang = language }).items!;
    }

    [Theory]
    [InlineData("", 1, 1)]
    [InlineData(""" "for": ["Ann"], """, 1, 1)]
    [InlineData(""" "for": ["Bob"], """, 0, 0)]
    [InlineData(""" "until": "2020-01-02", """, 0, 0)]
    [InlineData(""" "link": "https://play.example.org", """, 0, 1)]
    [InlineData("", 1, 1, 2300)] // the clock was ahead then
    public void NewsRewardIsGivenOnceToEligiblePlayers(string rule, int afterReading, int afterThePage, int yearOfComing = 2100)
    {
        var date = new DateTime(yearOfComing, 1, 1, 12, 0, 0, DateTimeKind.Local);
        var player = new Player(new GameServer(TestStore.Open(), new SimulatedClock(() => new DateTimeOffset(date).ToUnixTimeMilliseconds()),
            records: SeededMatch.records, owner: new() { notices = new(folder.path) }));
        player.Do(Calls.Profile.SaveName, new ProfileNameTO { name = "Ann" });
        date = new(2200, 1, 1, 12, 0, 0, DateTimeKind.Local);
        var before = GetProfile().gold;
        File.WriteAllText(folder["2200-01-01-sorry.json"],
            $$"""{ "date": "2200-01-01", "picture": "icon/cup", {{rule}} "reward": { "gold": 70 }, "en": { "title": "We slept", "text": [] } }""");

        NewsResponseItemTO news = null!;
        for (var i = 0; i < 2; i++) news = player.Call(Calls.Friends.GetNews)!.items!.Single(item => item.header == "We slept");
        Assert.Equal(before + afterReading * 70, GetProfile().gold);
        for (var i = 0; i < 2; i++) player.Do(Calls.Friends.ReportNewsOpened, new NewsOpenedTO { id = news.createTs });
        Assert.Equal(before + afterThePage * 70, GetProfile().gold);
        Assert.Equal(Enumerable.Repeat("We slept", afterThePage), GetProfile().reasons);

        (int gold, string?[] reasons) GetProfile()
        {
            var profile = player.Call(Calls.Profile.Get, new ProfileRequestTO());
            return (profile.currencies!.Single(part => part.clientId == (int)Currency.Gold).count, [.. profile.drops!.Select(drop => drop.reason)]);
        }
    }

    /// <summary>A game asks for the news only now and then, so the server tells it. Later the news bring nothing more, on whatever server.</summary>
    [Fact]
    public void OnlinePlayersGetNewsRewardsAtOnce()
    {
        var servers = TestStore.OpenServers(2, findOwner: _ => new() { notices = new(folder.path) });
        var ann = new ChatPlayer(servers[0], "Ann");
        ann.player.Do(Calls.Profile.SetLanguage, new SetLanguageTO { appLang = 1 });
        File.WriteAllText(folder["sorry.json"],
            """
            {
              "date": "2200-01-01", "picture": "icon/cup", "reward": { "gold": 70 },
              "en": { "title": "We slept", "text": [] }, "ru": { "title": "Мы спали", "text": [] }
            }
            """);
        ann.Await<object>(MessageName.UpdateProfile);
        foreach (var server in servers)
        {
            ann.player.At(server).Do(Calls.Friends.GetNews, new NewsGetTO { lang = "ru" });
            Assert.Equal(["Мы спали"], ann.player.At(server).Call(Calls.Profile.Get, new ProfileRequestTO()).drops!.Select(drop => drop.reason));
        }
        foreach (var server in servers) server.Dispose();
    }

    [Fact]
    public void NewsWithAnExcessiveRewardAreRefused()
    {
        var file = folder["2200-01-01-sorry.json"];
        File.WriteAllText(file,
            """{ "date": "2200-01-01", "picture": "icon/cup", "reward": { "gold": 2000000000 }, "en": { "title": "We slept", "text": [] } }""");
        Assert.Contains("2000000000 is too high, and the maximum is 1000000000", Assert.Throws<JsonException>(() => NoticeBoard.Read(file)).Message);
    }
}
