using KX;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Determines whether the game still guides a new player with lessons and explanations.</summary>
public static class Guidance
{
    private const string LearntHereKey = "FirstStart.LearntHere";

    /// <summary>Whether new players are guided at all. Tests and measurements turn it off.</summary>
    public static bool isWanted { get; set; } = true;

    /// <summary>
    /// Whether the player needs the lessons. Players who have learned the game on their own server don't repeat the lessons on a friend's server.
    /// </summary>
    public static bool isNeeded => isWanted && !(ChosenServer.address != null && PlayerPrefs.GetBool(LearntHereKey, false));

    /// <summary>
    /// Whether lessons and cards are still introduced one by one. This ends when the player opens their server to friends, because they then want to
    /// play on equal terms.
    /// </summary>
    public static bool isGradual => isNeeded && ChosenServer.own?.isOpen != true;

    /// <summary>Stores on this machine that the player has won the first battle, so that it is also known on other servers.</summary>
    public static void Remember()
    {
        if (ChosenServer.address == null) PlayerPrefs.SetBool(LearntHereKey, true);
    }
}
