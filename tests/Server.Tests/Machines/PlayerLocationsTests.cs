using Server.Social;
using VL2.ServerApi;

namespace Server.Tests.Machines;

/// <summary>A player has the game open on two servers.</summary>
public sealed class PlayerLocationsTests
{
    private const long Person = 1;

    private readonly InProcessServers[] servers;
    private readonly PlayerLocations[] known;

    public PlayerLocationsTests()
    {
        List<InProcessServers> all = [];
        servers = [new(all), new(all)];
        known = Array.ConvertAll(servers, server => new PlayerLocations(server, onChange: _ => { }));
        Array.ForEach(known, one => one.Begin());
    }

    [Fact]
    public void PlayingStateEndsOnAllServersAfterALostConnection()
    {
        Do(0, OnlineState.Playing);
        Do(1, OnlineState.Online);
        servers[1].BeCutOff();
        Do(0, OnlineState.Online);
        Assert.All(known, one => Assert.Equal(OnlineState.Online, one.Find(Person)?.state));
    }

    private void Do(int server, OnlineState state)
    {
        known[server].Change(Person, _ => new(state));
        for (var i = 0; i < 2; i++) Array.ForEach(servers, one => one.WaitForAll()); // waits for the answers, too
    }
}
