using Server.People;
using Server.Social;
using Server.Store;
using Server.Tests.Machines;

namespace Server.Tests.Social;

/// <summary>Two servers save the same player at almost the same moment. Whatever arrives first, the older data must not win.</summary>
public sealed class PlayerSummariesTests
{
    private const int Latest = 2;

    private readonly MemoryStore store = new();
    private readonly InProcessServers otherServers;
    private readonly PlayerRepository players, peopleElsewhere;
    private readonly long ann;

    public PlayerSummariesTests()
    {
        var all = new List<InProcessServers>();
        (otherServers, players, peopleElsewhere) = (new(all), new(store, TimeProvider.System), new(store, TimeProvider.System));
        ann = players.SignIn("key", "token").Result.id;
        _ = new PlayerSummaries(store, peopleElsewhere, new InProcessServers(all));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void PlayerSavedElsewhereDuringReadingIsReadAgain(bool isCutOff)
    {
        var playerSummaries = new PlayerSummaries(store, players, otherServers);
        store.simulatedDelay = () =>
        {
            store.simulatedDelay = () => Task.CompletedTask;
            if (isCutOff) SaveUnheard();
            else SaveElsewhere();
            return Task.CompletedTask;
        };
        playerSummaries.Find(ann);
        Assert.Equal(Latest, playerSummaries.Find(ann)!.avatar);
    }

    [Fact]
    public async Task OlderLocalSaveDoesNotReplaceANewerSummary()
    {
        players.Saved += _ => SaveElsewhere();
        var playerSummaries = new PlayerSummaries(store, players, otherServers);
        await players.Change(ann, person => person.avatar = Latest - 1);
        Assert.Equal(Latest, playerSummaries.Find(ann)!.avatar);
    }

    private void SaveElsewhere()
    {
        peopleElsewhere.Change(ann, person => person.avatar = Latest).Wait();
        otherServers.WaitForAll();
    }

    private void SaveUnheard()
    {
        new PlayerRepository(store, TimeProvider.System).Change(ann, person => person.avatar = Latest).Wait();
        otherServers.BeCutOff();
        otherServers.WaitForAll();
    }
}
