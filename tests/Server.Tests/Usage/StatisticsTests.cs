using System.Net;
using Server.People;
using Server.Store;
using Server.Tests.Battles.Played;
using Server.Usage;
using Server.Web;
using Tools.Report;

namespace Server.Tests.Usage;

public sealed class StatisticsTests : IDisposable
{
    private const int Day = 86_400;

    private readonly TestFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData(true, "token", HttpStatusCode.OK)]
    [InlineData(true, "stranger", HttpStatusCode.Unauthorized)]
    [InlineData(false, "token", HttpStatusCode.NotFound)]
    public async Task StatisticsAreAcceptedOnlyFromPlayersAndIfEnabled(bool isWanted, string token, HttpStatusCode expected)
    {
        using var heart = new GameServer(new MemoryStore(), records: SeededMatch.records,
            owner: new() { statistics = isWanted ? new(folder.path) : null });
        using var web = new WebServer(Task.FromResult(heart), new ServerOptions { port = 0 });
        using var client = new HttpClient();
        await heart.players.SignIn("somebody", Key.OfToken("token"));

        using var request = new HttpRequestMessage(HttpMethod.Put, $"http://127.0.0.1:{web.port}/");
        request.Content = new StringContent($"{Write(0, "session_start")}\nnonsense\n");
        request.Headers.Add("Tracora-Access-Token", token);
        using var response = await client.SendAsync(request);

        Assert.Equal(expected, response.StatusCode);
        Assert.Equal(expected == HttpStatusCode.OK ? [Write(0, "session_start")] : [], ReadLines());
    }

    [Fact]
    public void StatisticsPerPlayerAndDayAreLimited()
    {
        var log = new UsageStatisticsLog(folder.path);
        var many = string.Join('\n', Enumerable.Repeat(Write(0, "session_start"), 20_000));
        for (var i = 0; i < 3; i++) log.Add(person: 1, many, now: 0);
        var full = ReadLines().Length;
        Assert.InRange(full * (Write(0, "session_start").Length + 1), 1_000_000, 1 << 20);
        log.Add(person: 2, Write(0, "session_start"), now: 0);
        log.Add(person: 1, Write(0, "session_start"), now: Day * 1000);
        Assert.Equal(full + 2, ReadLines().Length);
    }

    /// <summary>A game whose disk was full may send a damaged line. But reading a text that contains nothing else would delay everyone.</summary>
    [Theory]
    [InlineData(1, true)]
    [InlineData(1000, false)]
    public void OnlyTextsWithFewDamagedLinesAreReadToTheirEnd(int damaged, bool isRead)
    {
        var text = string.Concat(Enumerable.Repeat("x\n", damaged)) + Write(0, "session_start");
        new UsageStatisticsLog(folder.path).Add(person: 1, text, now: 0);
        Assert.Equal(isRead, ReadLines().Length == 1);
    }

    [Fact]
    public void FutureEventTimesAreCorrectedToNow()
    {
        new UsageStatisticsLog(folder.path).Add(person: 1, Write(9 * Day, "session_start"), now: Day * 1000);
        Assert.Equal([Write(Day, "session_start")], ReadLines());
    }

    [Fact]
    public void ReportContainsAllStatisticsTables()
    {
        File.WriteAllLines(Path.Combine(folder.path, "1970-01-01.txt"),
        [
            Write(0, "session_start", """ "player":"a","battles":"0","player_level":"3","player_gold":"300" """),
            Write(9, "battle_end", """ "player":"a","map":"maps/ford","outcome":"Victory" """),
            Write(9, "battle_end", """ "player":"a","map":"maps/ford","outcome":"Victory" """), // sent twice because the answer was lost
            Write(Day, "battle_end", """ "player":"a","map":"maps/ford","outcome":"Defeat" """),
            Write(Day + 1, "window_open", """ "player":"a","id":"ShopScreen" """),
            Write(Day + 2, "hotkey", """ "player":"a","percent25":"3","pause":"1" """),
            Write(0, "session_start", """ "player":"b","battles":"0","variants":"gifts" """),
            Write(9 * Day, "session_start", """ "player":"c","battles":"50","player_level":"3","player_gold":"1000" """),
            Write(9 * Day + 3, "settings_vibration_off", """ "player":"c" """),
            Write(9 * Day + 4, "settings_vibration_off", """ "player":"c" """),
            Write(9 * Day + 2, "device_performance", """ "player":"c","device":"|2|3600|1.5|9|700|900|3500|400|650|60" """),
            Write(9 * Day + 5, "httpcall", """ "player":"c","path":"v/mines/get","requesttime":"3.1" """),
            Write(9 * Day + 6, "httpcall", """ "player":"c","path":"v/mines/get","requesttime":"2.4" """),
            Write(9 * Day + 1, "bug_report", """ "player":"c","fault":"<b>" """),
        ]);
        var tables = new ReportTables(PlayerReport.ReadAll(folder.path)).all;
        string[] Find(string title, string name) => tables.Single(table => table.title.StartsWith(title)).rows.Single(row => row[0] == name);

        Assert.Equal(["1970-01-01", "2"], Find("Who plays", "1970-01-01"));
        Assert.Equal(["All", "3", "50 %", "50 %"], Find("How many", "All"));
        Assert.Equal(["Level 3", "2", "1"], Find("How far", "Level 3"));
        Assert.Equal(["Gold from 1000", "1", "0"], Find("How far", "Gold from 1000"));
        Assert.Equal(["maps/ford", "2", "50 %"], Find("Maps", "maps/ford"));
        Assert.Equal(["maps/ford, Defeat", "1"], Find("What newcomers", "maps/ford, Defeat"));
        Assert.Equal(["ShopScreen", "1"], Find("Where", "ShopScreen"));
        Assert.Equal(["gifts", "1", "0 %", "0 %", "0.0", "–"], Find("Tests", "gifts"));
        Assert.Equal("400", Find("What the game", "Megabytes of memory before a battle")[1]);
        Assert.Equal("650", Find("What the game", "Megabytes of memory after it")[1]);
        Assert.Equal(["v/mines/get", "1"], Find("Answers", "v/mines/get"));
        Assert.Equal(["Switched vibration off", "1"], Find("What players have chosen", "Switched vibration off"));
        Assert.Equal(["percent25", "1"], Find("Keys", "percent25"));
        Assert.Contains("&lt;b&gt;", ReportCommand.Write(tables));
    }

    private string[] ReadLines() => [.. Directory.GetFiles(folder.path, "*.txt").SelectMany(File.ReadAllLines)];

    private static string Write(int time, string name, string attributes = "") => $$"""[{{time}},7,"{{name}}","velmora",{{{attributes.Trim()}}}]""";
}
