using KX.Engine;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Online;

namespace VL2.DeveloperConsole.Topics;

/// <summary>The current match, with commands to simulate problems and to save its state for debugging.</summary>
[Topic("match")]
internal sealed class MatchTopic
{
    /// <summary>The longest delay that can be simulated, in milliseconds. A match with a higher latency isn't playable anyway.</summary>
    private const int LongestDelay = 5000;

    /// <summary>The last saved state and its match; null if no state was saved.</summary>
    private (Battle battle, BattleState state)? saved;

    private static Battle battle => CurrentMatch.current?.battle ?? throw new FormatException("There is no match");

    [Command("Lose the line to the match server, and see how the match comes back")]
    public void Disconnect()
    {
        if (CurrentMatch.current?.battle is not { isMultiplayer: true } battle || battle.HasMode(Battle.Mode.Replay))
            throw new FormatException("No server leads a match here");
        battle.session.OnDisconnected();
    }

    [Command("Hold back for some milliseconds what this machine says to the match server, and see how a match feels on a poor line")]
    public void Delay(int milliseconds)
    {
        if (milliseconds is < 0 or > LongestDelay) throw new FormatException($"A message can wait for 0 to {LongestDelay} milliseconds");
        MatchConnectionManager.instance.connection.delay = milliseconds;
    }

    [Command("Remember this moment of a match on this machine", button = "Match/SAVE STATE")]
    public string SaveState()
    {
        var own = CurrentMatch.GetChangeable();
        saved = (own, own.SaveState());
        return $"Tick {own.tick} is remembered";
    }

    [Command("Go on from the moment that was remembered, as often as you like", button = "Match/LOAD STATE")]
    public string LoadState()
    {
        var own = CurrentMatch.GetChangeable();
        if (saved is not { } slot || slot.battle != own) throw new FormatException("No moment of this match is remembered");
        own.network.ResumeFrom(slot.state);
        return $"Back at tick {own.tick}";
    }

    [Command("Write all commands of the match into a file")]
    public string DumpEventsHistory() => Write("EventsHistory.txt", string.Join('\n', battle.network.playedCommands));

    [Command("Write which states the match keeps into a file, to compare it with that of another machine")]
    public string DumpStatesHistory() => Write("StatesHistory.txt", string.Join('\n', battle.network.DescribeStates()));

    [Command("Write the match into a file, which `Tools match --script` plays again")]
    public string Record() => Write("Match.json", $"{ReplayData.Of(battle)}");

    private static string Write(string name, string text)
    {
        var path = Path.Combine(DataFolder.Path, name);
        File.WriteAllText(path, $"{text}\n");
        return $"File `{path}` has been written.";
    }
}
