using KX.Engine;
using VL2.Managers.Multiplayer;
using State = VL2.Managers.Multiplayer.MatchPreparation.State;

namespace VL2.Matches;

/// <summary>Lets developers step through the loading of local matches.</summary>
internal static class FastLoader
{
    private static (MatchPreparation match, State step)? held;
    private static bool mayContinue;

    public static bool isStepsEnabled { get; set; }

    /// <summary>Lets the match take the next step.</summary>
    public static void MoveNext() => mayContinue = held != null;

    /// <returns>Whether a match may take its next step now.</returns>
    public static bool CanContinue(MatchPreparation match)
    {
        if (!isStepsEnabled || match is not { result.isShared: false, state: State.Loading or State.WaitingForOthers }) return true;
        if (held != (match, match.state))
        {
            held = (match, match.state);
            mayContinue = false;
            Log.Info($"Next step: {match.state}. Run it with \"maploader next\"");
        }
        if (!mayContinue) return false;
        held = null;
        return true;
    }
}
