using Stage.Windows;
using VL2.Gameplay;
using VL2.Matches;

namespace VL2.DeveloperConsole;

/// <summary>Finds the current match, and checks whether commands may change it.</summary>
internal static class CurrentMatch
{
    public static GameplayComponent? current => WindowSystem.Find<GameplayScreen>()?.gameplay;

    /// <summary>The offline match that is being played.</summary>
    /// <exception cref="FormatException">No offline match is running.</exception>
    public static Battle GetChangeable() => current?.battle is { isMultiplayer: false, status: Battle.Status.Started or Battle.Status.Paused } battle
        && !battle.HasMode(Battle.Mode.Replay) ? battle : throw new FormatException("No match of this machine is being played");

    /// <exception cref="FormatException">Other people take part in the match.</exception>
    public static void Check()
    {
        if (current?.battle.canPause == false) throw new FormatException("This changes only matches of this machine");
    }
}
