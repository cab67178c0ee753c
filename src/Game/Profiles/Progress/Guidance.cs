using KX;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Whether the game still leads whoever plays by the hand.</summary>
public static class Guidance
{
    private const string LearntHereKey = "FirstStart.LearntHere";

    /// <summary>Whether the game leads newcomers at all. It doesn't while something else is tested or measured.</summary>
    public static bool isWanted { get; set; } = true;

    /// <summary>
    /// Whether the player needs the lessons. Somebody who has learnt to play at home doesn't begin anew on a friend's server, where they are new.
    /// </summary>
    public static bool isNeeded => isWanted && !(ChosenServer.address != null && PlayerPrefs.GetBool(LearntHereKey, false));

    /// <summary>
    /// Whether lessons and cards still come one after the other. Whoever has let friends in wants to meet them, and as well prepared as they are.
    /// </summary>
    public static bool isGradual => isNeeded && ChosenServer.own?.isOpen != true;

    /// <summary>Remembers on this machine that the player has won the first battle, also for when they play elsewhere.</summary>
    public static void Remember()
    {
        if (ChosenServer.address == null) PlayerPrefs.SetBool(LearntHereKey, true);
    }
}
