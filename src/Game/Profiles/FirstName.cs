using KX;
using KX.Engine;
using Stage.Texts;
using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// A name for players who have none at a server yet: the one by which they have entered the server or started the game, or which they have had
/// elsewhere, or else a friendly one in their language.
/// </summary>
public static class FirstName
{
    private const int MostTries = 5;
    private const string LastKey = "Player.LastName";

    /// <summary>The name with which the player has started the game, if they gave one.</summary>
    public static string? wish { get; set; }

    internal static void Give(LocalProfile profile)
    {
        if (profile.serverUserId == 0 || profile.userName != "") return;
        Try(profile, ChosenServer.userName is { Length: > 0 } known ? known : wish ?? PlayerPrefs.GetString(LastKey, null) ?? Make(), MostTries);
    }

    /// <summary>Remembers the player's name on this machine, so that friends know them also when they meet at another server.</summary>
    public static void Remember(string name) => PlayerPrefs.SetString(LastKey, name);

    /// <summary>Remembers what the player is called at home. Somebody else's server can call them anything.</summary>
    internal static void Follow(UserProfile player)
    {
        if (player.userName != "" && ChosenServer.address == null) Remember(player.userName);
    }

    /// <summary>Asks the server for a name, and for another one if somebody has it already, or the server doesn't like it.</summary>
    private static void Try(LocalProfile profile, string name, int tries)
        => NetworkManager.SaveName(name, silent: true, answer =>
        {
            if (answer.error?.code is ErrorCode.ALREADY_HAVE or ErrorCode.VALIDATION && tries > 1) Try(profile, Make(), tries - 1);
            else if (answer.error == null && !PlayerPrefs.HasKey(LastKey)) Remember(name); // some people begin at somebody else's server
        });

    /// <summary>Makes a friendly name. Where adjectives have a gender, "|" parts the lists, and they go with the nouns of the same place.</summary>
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
