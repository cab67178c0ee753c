using KX.Engine;
using Server.Web;

namespace Playthrough;

/// <summary>
/// Three friends meet. The first one sends a friend request, opens a room, and chooses a map and bots. The third one joins by the room's number, and
/// watches. After the match, all of them are back in the room, and the next match begins.
/// </summary>
internal static class Party
{
    /// <summary>
    /// The maximum number of seconds from the last button press to the next battle. Usually it takes four, and more on a busy computer.
    /// </summary>
    private const double LongestWay = 30;

    public static void Play()
    {
        using var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using var host = new Rival("Maren", server.port, Partygoer.Role.Host);
        using var friend = new Rival("Robin", server.port, Partygoer.Role.Friend);
        using var watcher = new Rival("Ada", server.port, Partygoer.Role.Watcher);
        foreach (var guest in (Rival[])[host, friend, watcher]) guest.Hear<string>();
        host.Nod();
        friend.Nod();
        var room = host.Hear<string>();
        friend.Hear<string>();
        watcher.Nod(room);
        watcher.Hear<string>();
        host.Nod();
        friend.Nod();
        var first = HearMatch(host, friend);
        watcher.Nod($"{first}");
        watcher.Hear<string>();
        var second = HearMatch(host, friend);
        if (first == second) throw new InvalidOperationException("The same match has begun once more");
        var seconds = double.Min(host.Hear<double>(), friend.Hear<double>()); // the player who was ready first had to wait for the other one
        if (seconds > LongestWay) throw new InvalidOperationException($"The next battle has begun {seconds:0.0} seconds after the last press");
        Console.WriteLine($"A party: the next battle has begun {seconds:0.0} seconds after the last press");
        foreach (var guest in (Rival[])[host, friend, watcher]) guest.Nod();
    }

    private static long HearMatch(Rival host, Rival friend)
    {
        var (one, other) = (host.Hear<long>(), friend.Hear<long>());
        if (one != other) throw new InvalidOperationException("Friends of one room have come into different matches");
        host.Nod();
        friend.Nod();
        return one;
    }
}
