using KX;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>
/// Knows whose settings this machine has. Whoever plays on several servers is somebody else to each of them, but the same to the game. Where people
/// enter by a name, several can share the machine: the first of them counts as who plays elsewhere, too.
/// </summary>
internal static class SettingsOwner
{
    private const string Key = "Local.User.Settings.Owner", FirstKey = "Local.User.Settings.First.";

    /// <summary>Notes who has entered.</summary>
    /// <returns>Whether somebody else has entered than the last time.</returns>
    public static bool Follow(long player)
    {
        var server = ChosenServer.address is { } address ? ServerIdentity.GetFirstAddress(address) : ChosenServer.OwnName;
        var (number, first, isGuest) = ($"{player}", PlayerPrefs.GetString(FirstKey + server, null), ChosenServer.userName == "");
        var isFirst = first == null || first == number;
        if (first == null || isGuest) PlayerPrefs.SetString(FirstKey + server, number);
        var owner = isGuest || isFirst ? "" : ServerIdentity.NameOf(player);
        var isFetched = isGuest && !isFirst; // from another machine
        var isOther = isFetched || PlayerPrefs.GetString(Key, "") != owner;
        PlayerPrefs.SetString(Key, owner);
        return isOther;
    }
}
