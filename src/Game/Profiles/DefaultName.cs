using KX;
using KX.Engine;
using Stage.Texts;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Gives players a name if they have none on their server yet. If no other name of theirs is known, it is a random one. At home, the first name that
/// they choose elsewhere replaces it. On other people's servers it stays, because friends know them by it.
/// </summary>
public static class DefaultName
{
    private const int MaxTries = 5;
    private const string LastKey = "Player.LastName", Adjectives = "Name|Adjectives", Nouns = "Name|Nouns";

    /// <summary>The name given on the command line; null if there is none.</summary>
    public static string? preferredName { get; set; }

    /// <summary>Whether the player is at home, and no friends know them there by their name.</summary>
    private static bool isHomeAlone => ChosenServer.address == null && ChosenServer.own?.isOpen != true;

    internal static void Give(LocalProfile profile)
    {
        if (profile.serverUserId == 0) return;
        if (profile.userName != "") KeepRegistered(profile.userName);
        var last = PlayerPrefs.GetString(LastKey, null);
        var registered = ChosenServer.userName;
        if (profile.userName == "") Try(profile, registered != "" ? registered : preferredName ?? last ?? Make(), MaxTries);
        else if (last != null && !IsRandom(last) && IsRandom(profile.userName) && profile.renameCost == 0 && isHomeAlone)
            NetworkManager.SaveName(last, silent: true);
    }

    /// <summary>Saves the player's name on this machine, so that they also get it on servers where they have no name yet.</summary>
    public static void Remember(string name) => PlayerPrefs.SetString(LastKey, name);

    /// <summary>Forgets the saved name of a player who leaves their account, because the next player on this machine may be somebody else.</summary>
    internal static void Forget() => PlayerPrefs.DeleteKey(LastKey);

    /// <summary>Saves the player's name when it changes on their own server. A random name doesn't replace one that they have chosen.</summary>
    internal static void Follow(UserProfile player)
    {
        if (player.userName == "" || ChosenServer.address != null) return;
        if (!PlayerPrefs.HasKey(LastKey) || !IsRandom(player.userName)) Remember(player.userName);
    }

    /// <summary>Saves a name on the server. If it is taken or not allowed, random names are tried.</summary>
    private static void Try(LocalProfile profile, string name, int tries)
        => NetworkManager.SaveName(name, silent: true, response =>
        {
            if (response.error?.code is ErrorCode.ALREADY_HAVE or ErrorCode.VALIDATION && tries > 1) Try(profile, Make(), tries - 1);
            else if (response.error == null && !PlayerPrefs.HasKey(LastKey)) Remember(name); // Follow doesn't save names from other people's servers
            else if (response.error == null) KeepRegistered(name);
        });

    /// <summary>Replaces a random name by the one with which the player has registered, if others know them by it.</summary>
    private static void KeepRegistered(string name)
    {
        if (name == ChosenServer.userName && PlayerPrefs.GetString(LastKey, null) is { } last && IsRandom(last)) Remember(name);
    }

    /// <summary>Creates a random name from an adjective and a noun. In the lists of these words, "|" separates the grammatical genders.</summary>
    public static string Make()
    {
        var (adjectives, nouns) = (Localization.Get(Adjectives).Split(" | "), Localization.Get(Nouns).Split(" | "));
        var gender = GlobalRandom.Range(0, nouns.Length);
        return $"{Choose(adjectives[gender])} {Choose(nouns[gender])}";
    }

    /// <summary>Whether <see cref="Make"/> could have created a name, in any language.</summary>
    private static bool IsRandom(string name)
    {
        return name.Split(' ') is [var adjective, var noun] && Has(Adjectives, adjective) && Has(Nouns, noun);

        static bool Has(string key, string word) => Localization.GetInAllLanguages(key).Any(list => list.Split(' ').Contains(word));
    }

    private static string Choose(string list)
    {
        var words = list.Split(' ');
        return words[GlobalRandom.Range(0, words.Length)];
    }
}
