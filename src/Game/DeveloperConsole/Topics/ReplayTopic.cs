using KX.Engine;
using VL2.Gameplay.Summary;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Replays of matches.</summary>
[Topic("replay", "r")]
internal sealed class ReplayTopic(CommandConsole console)
{
    private static Replay current => CurrentMatch.current?.replay ?? throw new FormatException("You have to be in replay mode");

    [Command("Show replay with specified id")]
    public string Show(long matchId)
    {
        if (HomeScreen.current is not { } home) throw new FormatException("The menu has to be there before");
        home.Watch(matchId);
        return "Waiting...";
    }

    [Command("Go to a tick of the replay, and rest there if wanted")]
    public void Rewind(long tick, bool pause)
    {
        current.GoTo(tick);
        if (pause) CurrentMatch.current!.battle.Pause();
        else current.Play();
    }

    [Command("Play the match twice up to a tick, and see whether both are the same")]
    public void CheckIntegrity(long lastTick)
    {
        var check = current.CheckIntegrity(lastTick);
        console.Print("Waiting...");
        check.ContinueWith(done =>
        {
            if (done.Exception is { } error) Log.Error("The replay failed", error.GetBaseException());
            else Log.Info(done.Result is { } tick ? $"The match and its replay differ from tick {tick} on" : "The match and its replay are the same");
        });
    }
}
