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
    /// Takes over the settings of the profile, but for what the player has changed later. Each server where they have been keeps a copy, and many are
    /// old. Somebody else finds their own settings here. Now the language may change, too.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        var (isOwner, isKnown) = SettingsOwner.Follow(profile.serverUserId);
        if (ChosenServer.address != null) UsersManager.instance.KeepApart(isOwner);
        var settings = UsersManager.instance.settings;
        if (Settings.FromJson(profile.binDataRaw.GetString(UsersManager.SettingsKey)) is { } own) settings.TakeNewer(own, takesAll: !isKnown);
        if (!UsersManager.hasChosenVibration && !settings.HasChanged(nameof(settings.vibration))) settings.vibration = profile.feelsGamepads;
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
/// Knows whose settings this machine keeps. Whoever plays on several servers is somebody else to each of them, but the same to the game. Where
/// people enter by a name, several can share the machine: the first of them counts as the one who plays elsewhere, too.
/// </summary>
internal static class SettingsOwner
{
    private const string FirstKey = "Local.User.Settings.First.";

    /// <summary>Notes who has entered.</summary>
    /// <param name="player">Their number; 0 if nobody knows it yet.</param>
    /// <returns>
    /// Whether this machine keeps their settings, and whether it has them already: it hasn't if they have just brought their account from another.
    /// </returns>
    public static (bool isOwner, bool isKnown) Follow(long player)
    {
        if (player == 0) return (true, true);
        var key = FirstKey + ServerIdentity.GetFirstAddress(ChosenServer.address);
        var number = $"{player}";
        var isKnown = PlayerPrefs.GetString(key, number) == number;
        var isOwner = isKnown || ChosenServer.userName == "";
        if (isOwner) PlayerPrefs.SetString(key, number);
        return (isOwner, isKnown);
    }
}
