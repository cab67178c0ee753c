using System.Collections;
using KX;
using VL2.Managers;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Keeps the player's settings with their profile, so that they find them on their other machines.</summary>
public sealed class SettingsSync : BaseManager<SettingsSync>
{
    private static LocalProfile profile => SocialUtils.player;

    public override void OnCreate() => UsersManager.onSaved += Keep;

    protected override void OnDestroy() => UsersManager.onSaved -= Keep;

    /// <summary>
    /// Takes over the settings of the profile, or keeps those that this machine has. Each server where the player has been keeps a copy, and many
    /// are old: what they have changed last counts. Somebody else finds their own settings here. Now the language may change, too.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        var settings = UsersManager.instance.settings;
        var isOther = profile.serverUserId != 0 && SettingsOwner.Follow(profile.serverUserId);
        if (Settings.FromJson(profile.binDataRaw.GetString(UsersManager.SettingsKey)) is { } own && (isOther || own.changed >= settings.changed))
        {
            settings.CopyFrom(own);
            settings.changed = own.changed;
        }
        settings.Apply();
        UsersManager.instance.Store();
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Brings the settings to the profile, as soon as it is known whose it is.</summary>
    private static void Keep(string settings)
    {
        if (Managers.Managers.GetState() >= State.AfterAuth && profile.serverUserId != 0)
            profile.binDataRaw.SetString(UsersManager.SettingsKey, settings);
    }
}

/// <summary>
/// Knows whose settings this machine has. Whoever plays on several servers is somebody else to each of them, but the same to the game. Where people
/// enter by a name, several can share the machine: the first of them counts as the one who plays elsewhere, too.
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
