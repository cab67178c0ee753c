using KX.Engine;
using Server.Web;

namespace Playthrough;

/// <summary>Two players fight, and the game of one of them is killed. After a restart, it must lead back into the same match.</summary>
internal static class ClientCrash
{
    /// <summary>The maximum number of seconds from the button press until the player is back in the match.</summary>
    private const double LongestWay = 5;

    private static readonly TimeSpan before = TimeSpan.FromSeconds(20);

    public static void Play()
    {
        using var server = RunningServer.TryStart(new() { folder = DataFolder.Path, port = 0 })!;
        using var steady = new PlayerProcess("Maren", server.port, DuelPlayer.Role.GivesUpLate);
        using var fallen = new PlayerProcess("Robin", server.port, DuelPlayer.Role.FightsOn);
        Duel.Await(DuelPlayer.Step.Ready, steady, fallen);
        Duel.Await(DuelPlayer.Step.Fighting, steady, fallen);
        Thread.Sleep(before);
        fallen.KillAndRestart();
        var seconds = fallen.Receive<double>();
        fallen.LetContinue();
        if (seconds > LongestWay) throw new InvalidOperationException($"Returning to the match took {seconds:0.0} seconds");
        Duel.CompareMatches(steady.Receive<MatchReport>(), fallen.Receive<MatchReport>());
        steady.LetContinue();
        fallen.LetContinue();
        Console.WriteLine($"Crash: the game was killed and restarted, was back in the match after {seconds:0.0} seconds, and had the same result");
    }
}
