using KX;
using KX.Engine;
using Stage.Texts;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Gives players a name if they have none on their server yet. If no other name of theirs is known, it is a random one, until they choose a name
/// somewhere.
/// </summary>
public static class DefaultName
{
    private const int MaxTries = 5;
    private const string LastKey = "Player.LastName", RandomKey = "Player.RandomName";

    /// <summary>The name given on the command line; null if there is none.</summary>
    public static string? preferredName { get; set; }

    internal static void Give(LocalProfile profile)
    {
        if (profile.serverUserId == 0 || profile.userName != "") return;
        var last = PlayerPrefs.GetString(LastKey, null);
        if (ChosenServer.userName is { Length: > 0 } registered)
        {
            if (last != null && IsRandom(last)) Remember(registered);
            Try(profile, registered, MaxTries);
        }
        else Try(profile, preferredName ?? last ?? MakeNew(), MaxTries);
    }

    /// <summary>Saves the player's name on this machine, so that they also get it on servers where they have no name yet.</summary>
    public static void Remember(string name) => PlayerPrefs.SetString(LastKey, name);

    /// <summary>Saves the player's name when it changes on their own server. A random name doesn't replace one that they have chosen.</summary>
    internal static void Follow(UserProfile player)
    {
        if (player.userName != "" && ChosenServer.address == null && !IsRandom(player.userName)) Remember(player.userName);
    }

    /// <summary>Saves a name on the server. If it is taken or not allowed, random names are tried.</summary>
    private static void Try(LocalProfile profile, string name, int tries)
        => NetworkManager.SaveName(name, silent: true, response =>
        {
            if (response.error?.code is ErrorCode.ALREADY_HAVE or ErrorCode.VALIDATION && tries > 1) Try(profile, MakeNew(), tries - 1);
            else if (response.error == null && !PlayerPrefs.HasKey(LastKey)) Remember(name); // Follow doesn't save names from other people's servers
        });

    /// <summary>Creates a random name. If the player has no other name yet, it is saved that this one is random.</summary>
    private static string MakeNew()
    {
        var name = Make();
        if (!PlayerPrefs.HasKey(LastKey)) PlayerPrefs.SetString(RandomKey, name);
        return name;
    }

    private static bool IsRandom(string name) => name == PlayerPrefs.GetString(RandomKey, null);

    /// <summary>Creates a random name from an adjective and a noun. In the lists of these words, "|" separates the grammatical genders.</summary>
    public static string Make()
    {
        var (adjectives, nouns) = (Localization.Get("Name|Adjectives").Split(" | "), Localization.Get("Name|Nouns").Split(" | "));
        var gender = GlobalRandom.Range(0, nouns.Length);
        return $"{Choose(adjectives[gender])} {Choose(nouns[gender])}";
    }

    private static string Choose(string list)
    {
        var words = list.Split(' ');
        return words[GlobalRandom.Range(0, words.Length)];
    }
}
