using System.Text.Json;
using System.Text.Json.Nodes;
using Game.Tests.Accounts;
using Server.Economy;
using Server.Tests;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Menu;
using VL2.Online;
using VL2.Starter;

namespace Game.Tests.Starter;

/// <summary>Somebody who has won much there comes back to a server that breaks its answers, by mistake or in bad faith.</summary>
public sealed class BadServerTests : StartTest
{
    private const string WayHome = "Play at my place";

    private readonly Pictures pictures = GameContent.pictures;
    private readonly OwnGameServer castle = new();

    public BadServerTests()
    {
        LineManager.OpenLine = () => new LinePair(castle.Accept, TcpConnector.GetCurrentMilliseconds);
        HttpSender.Use(castle);
        ChosenServer.address = new("http://castle");
        driver.stage.onError = _ => { }; // as in the game, which goes on
    }

    public override void Dispose()
    {
        base.Dispose();
        castle.Dispose();
    }

    [Fact]
    public void WhoeverComesThereCanPlayOrGetHome()
    {
        driver.stage.root.Add(new SplashLoader(server, () => WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures))));
        driver.WaitUntil(WindowSystem.IsOpen<MainScreen>);
        WinMuch();
        var hasPlayed = 0;
        for (var seed = 1; seed <= TestLength.Of(8); seed++)
        {
            var spoiler = new Spoiler(seed);
            castle.spoil = spoiler.Spoil;
            GameManager.FullRestart();
            driver.Run(0.1f);
            WaitForMenuOrWayHome();
            if (driver.Dump().Contains("starts over and over again")) // there were many starts in a short time
            {
                driver.Click("Try again");
                WaitForMenuOrWayHome();
            }
            if (WindowSystem.IsOpen<MainScreen>())
            {
                LookAround();
                hasPlayed++;
            }
            Assert.True(driver.Dump().Contains(WayHome) || driver.Dump().Contains("Where you play"),
                $"{seed}: {string.Join('\n', spoiler.done)}\n{driver.Dump()}");
        }
        Assert.True(hasPlayed > TestLength.Of(8) / 2);
    }

    private void WaitForMenuOrWayHome() => driver.WaitUntil(() => WindowSystem.IsOpen<MainScreen>() || driver.Dump().Contains(WayHome));

    /// <summary>Opens every page of the menu, and then the settings, where one can go elsewhere.</summary>
    private void LookAround()
    {
        driver.Run(1);
        foreach (var page in MenuPage.all.Append(MenuPage.all[0]))
        {
            CloseAllElse();
            driver.Key(Key.Digit1 + page.tabIndex);
            driver.Run(0.5f);
        }
        CloseAllElse();
        driver.Click("icon/gear");
        driver.Run(0.5f);
    }

    /// <summary>Closes what lies over the menu, such as news.</summary>
    private void CloseAllElse()
    {
        for (var tries = 0; WindowSystem.Current is not MainScreen && tries < 20; tries++)
        {
            driver.Key(tries % 2 == 0 ? Key.Escape : Key.Enter);
            driver.Run(0.5f);
        }
    }

    private void WinMuch()
    {
        castle.Change(profile.serverUserId, person =>
        {
            person.experience = 50_000;
            foreach (var hero in DatabaseManager.GetFiltered<HeroInfo>(hero => hero.clientId > 0 && person.FindHero(hero.clientId) == null))
                person.heroes.Add(new() { clientId = hero.clientId, level = 5, eloRating = 500 });
            person.chests = [ChestKind.Trunk, ChestKind.Trunk];
        });
        castle.Befriend(profile.serverUserId);
        foreach (var feature in castle.economy.start.features) feature.matches = 0;
    }
}

/// <summary>Breaks single entries of sound answers.</summary>
internal sealed class Spoiler(int seed)
{
    private const int MostAtOnce = 8, Many = 3000, LongText = 100_000;

    private readonly Random chance = new(seed);

    /// <summary>The places that were spoiled, and what stands there now.</summary>
    public List<string> done { get; } = [];

    /// <summary>Spoils every second answer.</summary>
    public string Spoil(string path, string answer)
    {
        if (chance.Next(2) == 0 || JsonNode.Parse(answer) is not JsonObject envelope || envelope["data"] is not { } data) return answer;
        for (var i = chance.Next(MostAtOnce); i >= 0; i--)
        {
            JsonNode[] parts = [.. FindAll(data).Where(part => part.Parent != null && part != data)];
            if (parts.Length == 0) break;
            var part = parts[chance.Next(parts.Length)];
            done.Add($"{path} {part.GetPath()}: {Break(part)}");
        }
        return envelope.ToJsonString();
    }

    private static IEnumerable<JsonNode> FindAll(JsonNode? part) => part switch
    {
        null => [],
        JsonObject record => record.SelectMany(member => FindAll(member.Value)).Prepend(part),
        JsonArray list => list.SelectMany(FindAll).Prepend(part),
        _ => [part],
    };

    private string Break(JsonNode part)
    {
        if (part is JsonArray list && chance.Next(2) == 0)
        {
            var item = list.Count == 0 || chance.Next(2) == 0 ? chance.Next(2) == 0 ? null : "{}" : list[chance.Next(list.Count)]?.ToJsonString();
            var count = chance.Next(2) == 0 ? 1 : Many;
            for (var i = 0; i < count; i++) list.Add(item == null ? null : JsonNode.Parse(item));
            return $"{count} more";
        }
        if (part.Parent is JsonObject record && chance.Next(10) == 0)
        {
            record.Remove(part.GetPropertyName());
            return "missing";
        }
        var other = part.GetValueKind() == JsonValueKind.Number && chance.Next(4) > 0 ? MakeNumber() : MakeOther();
        part.ReplaceWith(other);
        return other?.ToJsonString() is { Length: < 50 } text ? text : other == null ? "null" : "long text";
    }

    private JsonValue MakeNumber()
    {
        long[] numbers = [0, -1, int.MinValue, int.MaxValue, long.MaxValue, chance.Next(100)];
        return JsonValue.Create(numbers[chance.Next(numbers.Length)]);
    }

    private JsonNode? MakeOther() => chance.Next(6) switch
    {
        0 => new JsonObject(),
        1 => new JsonArray(),
        2 => "",
        3 => new string('W', LongText),
        4 => MakeNumber(),
        _ => null,
    };
}
