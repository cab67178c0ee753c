using System.Text;
using Server.Notices;
using Server.Tests.Battles.Played;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;

namespace Server.Tests.Social;

public sealed class AnnouncementTests : IDisposable
{
    private readonly TestFolder folder = new();
    private readonly GameServer server;
    private long now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public AnnouncementTests() => server = new(TestStore.Open(), new SimulatedClock(() => now), records: SeededMatch.records, owner: new()
    {
        announcement = new(folder["announcement.json"]),
    });

    public void Dispose()
    {
        server.Dispose();
        folder.Dispose();
    }

    /// <summary>Connected players are warned of the maintenance in advance, and may finish what they are doing. After that nobody is left.</summary>
    [Fact]
    public void MaintenanceIsAnnouncedAndThenRefusesNewPlayers()
    {
        var (ann, bob) = (new ChatPlayer(server, "Ann"), new Player(server));
        Write($$"""{ "en": "A new roof", "from": "{{In(minutes: 10)}}", "until": "{{In(minutes: 70)}}" }""");
        var news = ann.Await<NotifySystemTO>(MessageName.OnNotifyBase);
        Assert.Equal(("A new roof", 4200L), (news.texts!["en"], news.opensIn));
        Assert.InRange(news.closesIn!.Value, 1, 600);
        Assert.Equal(news.id, new ChatPlayer(server, "Cid").Await<NotifySystemTO>(MessageName.OnNotifyBase).id);
        Assert.Null(bob.Ask(Calls.Profile.Get, new ProfileRequestTO()));

        now += 11 * 60_000;
        Assert.Equal(ErrorCode.MAINTENANCE, bob.Ask(Calls.Profile.Get, new ProfileRequestTO()));
        Assert.Equal(ErrorCode.MAINTENANCE, bob.Ask(Calls.SignIn.Authorize, new AuthTO { guid = Guid.NewGuid().ToString() }));
        Assert.Null(ann.player.Ask(Calls.Profile.Get, new ProfileRequestTO()));
        Assert.Equal(ErrorCode.MAINTENANCE, ann.player.Ask(Calls.Matches.ChooseServer, new ChooseGameServerTO { exact = server.rulebook.mark }));
        Assert.True(SpinWait.SpinUntil(() =>
        {
            Thread.Sleep(100);
            now += 5000;
            return ann.player.Ask(Calls.Profile.Get, new ProfileRequestTO()) == ErrorCode.MAINTENANCE;
        }, TestTimeout.Longest));

        File.Delete(folder["announcement.json"]);
        Assert.True(SpinWait.SpinUntil(() => bob.Ask(Calls.Profile.Get, new ProfileRequestTO()) == null, TestTimeout.Longest));
    }

    [Theory]
    [InlineData("""{ "from": "2026-12-31T22:00", "until": "2026-12-31T20:00" }""")]
    [InlineData("""{ "until": "2200-12-31T20:00" }""")]
    [InlineData("""{ "en": "A new roof", "form": "2026-12-31T20:00" }""")]
    public void InvalidAnnouncementFileIsIgnored(string text)
    {
        File.WriteAllText(folder["other.json"], text);
        var file = new AnnouncementFile(folder["other.json"]);
        Assert.False(file.Reload());
        Assert.Null(file.latest);
    }

    /// <summary>Editors and other programs can lock a file for a moment.</summary>
    [Fact]
    public void AFileThatCannotBeOpenedIsTriedAgain()
    {
        File.WriteAllText(folder["held.json"], """{ "en": "A new roof" }""");
        var file = new AnnouncementFile(folder["held.json"]);
        using (new FileStream(folder["held.json"], FileMode.Open, FileAccess.ReadWrite, FileShare.None)) Assert.False(file.Reload());
        Assert.True(file.Reload());
        Assert.Equal("A new roof", file.latest!.en);
    }

    private string In(int minutes) => $"{DateTimeOffset.FromUnixTimeMilliseconds(now).LocalDateTime.AddMinutes(minutes):yyyy-MM-ddTHH:mm:ss.fff}";

    /// <summary>Writes the file with a byte order mark, as some editors do.</summary>
    private void Write(string text) => File.WriteAllText(folder["announcement.json"], text, Encoding.UTF8);
}
