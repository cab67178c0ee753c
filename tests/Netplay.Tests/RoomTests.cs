using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;

namespace Netplay.Tests;

public sealed class RoomTests
{
    private const long Watcher = 1;

    private readonly ScriptedServer server = new();

    /// <summary>
    /// Spectators normally have time to leave before the next match. But players can give up at once and start another match, and a host who is
    /// watching has to be ready for that. In this case, they want to see it.
    /// </summary>
    [Fact]
    public void SpectatorsJoinAnImmediateRematchOnlyIfReady()
    {
        var room = new Room(server.manager, new() { roomId = "7", userId = Watcher });
        var matches = 0;
        room.onBattle += _ => matches++;
        foreach (var (seconds, isReady, expected) in new[] { (0, false, 1), (15, false, 1), (0, true, 2), (15, false, 2), (10, false, 3) })
        {
            server.Run(seconds * 1000);
            if (isReady) room.SetReady(true);
            server.Say(MessageName.onReady, new Matching.Result { matcher = (int)BattleType.Custom });
            server.manager.Update(0);
            Assert.Equal(expected, matches);
        }
    }
}
