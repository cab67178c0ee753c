using KX;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Determines whether the game still guides a new player with lessons and explanations.</summary>
public static class Onboarding
{
    private const string LearntHereKey = "FirstStart.LearntHere";

    /// <summary>Whether new players are guided at all. Tests and measurements turn it off.</summary>
    public static bool isWanted { get; set; } = true;

    /// <summary>
    /// Whether the game guides new players on the current server. Players who have won the first battle on their own server aren't guided again on
    /// other servers.
    /// </summary>
    public static bool isNeeded => isWanted && !(ChosenServer.address != null && PlayerPrefs.GetBool(LearntHereKey, false));

    /// <summary>
    /// Whether new players start with a single card slot and learn the game step by step. This isn't the case while their own server is open to
    /// friends, so that everybody plays on equal terms.
    /// </summary>
    public static bool isGradual => isNeeded && ChosenServer.own?.isOpen != true;

    /// <summary>Stores on this machine that the player has won the first battle, so that it is also known on other servers.</summary>
    public static void Remember()
    {
        if (ChosenServer.address == null) PlayerPrefs.SetBool(LearntHereKey, true);
    }
}
