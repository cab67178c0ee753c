using KX.Engine;
using Server.Web;

namespace Playthrough;

/// <summary>Two players fight on a server that stops. Both must soon be told, and be able to continue offline.</summary>
internal static class LostServer
{
    /// <summary>The maximum number of seconds until a player is told.</summary>
    private const double LongestDoubt = 10;

    private static readonly TimeSpan before = TimeSpan.FromSeconds(10);

    public static void Play()
    {
        var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using var one = new PlayerProcess("Maren", server.port, DuelPlayer.Role.GoesHome);
        using var other = new PlayerProcess("Robin", server.port, DuelPlayer.Role.GoesHome);
        Duel.Await(DuelPlayer.Step.Ready, one, other);
        Duel.Await(DuelPlayer.Step.Fighting, one, other);
        Thread.Sleep(before);
        server.Dispose();
        foreach (var friend in (PlayerProcess[])[one, other])
        {
            var doubt = friend.Receive<double>();
            friend.LetContinue();
            if (doubt > LongestDoubt)
                throw new InvalidOperationException($"A player was told only after {doubt:0.0} seconds that the server is gone");
            Console.WriteLine(
                $"Lost server: a player was told after {doubt:0.0} seconds, and in the menu {friend.Receive<double>():0.0} seconds later");
            friend.LetContinue();
        }
    }
}
