using Server.Machines;
using Server.People;
using Server.Tests.Battles;

namespace Server.Tests.People;

public class ActivePlayersTests
{
    /// <summary>Otherwise players who search for a match would wait for those who have left.</summary>
    [Fact]
    public void SettingBackTheClockDoesntKeepPlayersOnline()
    {
        var (date, pace) = (1_000_000_000_000, new ManualTime());
        using var others = new NoOtherServers();
        var activePlayers = new ActivePlayers(new SimulatedClock(() => date, pace), others);
        activePlayers.OnCall(7);
        date -= 24 * 60 * 60 * 1000;
        pace.Pass(299);
        Assert.Equal([7], activePlayers.FindPresent());
        pace.Pass(2);
        Assert.Empty(activePlayers.FindPresent());
    }
}
