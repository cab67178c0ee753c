using KX.Engine;
using Server.Web;

namespace Playthrough;

/// <summary>
/// Three friends meet. The first one sends a friend request, opens a room, and chooses a map and bots. The third one joins by the room's number, and
/// watches. After the match, all of them are back in the room, and the next match begins.
/// </summary>
internal static class RoomOfFriends
{
    /// <summary>
    /// The maximum number of seconds from the last button press to the next battle. Usually it takes four, and more on a busy computer.
    /// </summary>
    private const double LongestWay = 30;

    public static void Play()
    {
        using var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using var host = new PlayerProcess("Maren", server.port, RoomFriend.Role.Host);
        using var friend = new PlayerProcess("Robin", server.port, RoomFriend.Role.Friend);
        using var watcher = new PlayerProcess("Ada", server.port, RoomFriend.Role.Watcher);
        foreach (var guest in (PlayerProcess[])[host, friend, watcher]) guest.Receive<string>();
        host.LetContinue();
        friend.LetContinue();
        var room = host.Receive<string>();
        friend.Receive<string>();
        watcher.LetContinue(room);
        watcher.Receive<string>();
        host.LetContinue();
        friend.LetContinue();
        var first = ReceiveMatch(host, friend);
        watcher.LetContinue($"{first}");
        watcher.Receive<string>();
        var second = ReceiveMatch(host, friend);
        if (first == second) throw new InvalidOperationException("The same match began a second time");
        var seconds = double.Min(host.Receive<double>(), friend.Receive<double>()); // the player who was ready first had to wait for the other one
        if (seconds > LongestWay) throw new InvalidOperationException($"The next battle began only {seconds:0.0} seconds after the last press");
        Console.WriteLine($"Party: the next battle began {seconds:0.0} seconds after the last press");
        foreach (var guest in (PlayerProcess[])[host, friend, watcher]) guest.LetContinue();
    }

    private static long ReceiveMatch(PlayerProcess host, PlayerProcess friend)
    {
        var (one, other) = (host.Receive<long>(), friend.Receive<long>());
        if (one != other) throw new InvalidOperationException("Friends in the same room were sent to different matches");
        host.LetContinue();
        friend.LetContinue();
        return one;
    }
}
