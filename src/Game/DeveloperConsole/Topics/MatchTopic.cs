using VL2.Gameplay;

namespace VL2.DeveloperConsole.Topics;

/// <summary>What can happen to a match with others.</summary>
[Topic("match")]
internal sealed class MatchTopic
{
    [Command("Lose the line to the match server, and see how the match comes back")]
    public void Disconnect()
    {
        if (OwnMatch.current?.battle is not { isMultiplayer: true } battle || battle.HasMode(Battle.Mode.Replay))
            throw new FormatException("No server leads a match here");
        battle.session.OnDisconnected();
    }
}
