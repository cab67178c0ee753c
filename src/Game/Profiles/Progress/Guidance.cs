using KX;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Whether the game still leads whoever plays by the hand.</summary>
public static class Guidance
{
    private const string LearntHereKey = "FirstStart.LearntHere";

    /// <summary>Whoever tests or measures something else isn't led anywhere.</summary>
    public static bool isWanted { get; set; } = true;

    /// <summary>Nobody has to begin anew on a friend's server, where they are new, if they have learnt to play at home.</summary>
    public static bool isNeeded => isWanted && !(ChosenServer.address != null && PlayerPrefs.GetBool(LearntHereKey, false));

    /// <summary>
    /// Lessons and cards still come one after the other. Whoever has let friends in wants to meet them, and as well prepared as they are.
    /// </summary>
    public static bool isGradual => isNeeded && ChosenServer.own?.isOpen != true;

    /// <summary>The player has won the first battle. This machine remembers it when they play elsewhere.</summary>
    public static void Remember()
    {
        if (ChosenServer.address == null) PlayerPrefs.SetBool(LearntHereKey, true);
    }
}
