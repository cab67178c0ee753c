using System.Collections;
using KX;
using VL2.Managers;
using VL2.Online;

namespace VL2.Profiles;

/// <summary>Saves the player's settings in their profile, so that they apply on all of their machines.</summary>
public sealed class SettingsSync : BaseManager<SettingsSync>
{
    private static LocalProfile profile => SocialUtils.player;

    public override void OnCreate() => UsersManager.onSaved += Keep;

    protected override void OnDestroy() => UsersManager.onSaved -= Keep;

    /// <summary>
    /// Applies the settings from the profile. Settings that were changed later on this machine stay, unless they belong to another player.
    /// </summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        var (isOwner, isKnown) = SettingsOwner.Follow(profile.serverUserId);
        if (ChosenServer.address != null) UsersManager.instance.SeparateSettings(isOwner);
        var settings = UsersManager.instance.settings;
        if (Settings.FromJson(profile.binDataRaw.GetString(UsersManager.SettingsKey)) is { } own) settings.MergeNewer(own, takesAll: !isKnown);
        if (!UsersManager.hasChosenVibration && !settings.HasChanged(nameof(settings.vibration))) settings.vibration = profile.gamepadsVibrate;
        settings.Apply();
        UsersManager.instance.Store();
        return base.InitializeAfterAuth(callback);
    }

    /// <summary>Saves the settings in the profile if the player is logged in.</summary>
    private static void Keep(string settings)
    {
        if (Managers.Managers.GetState() >= State.AfterAuth && profile.serverUserId != 0)
            profile.binDataRaw.SetString(UsersManager.SettingsKey, settings);
    }
}

/// <summary>
/// Remembers the player whose settings this machine stores, separately for each server. If several people log in by name, this is the first of them.
/// </summary>
internal static class SettingsOwner
{
    private const string FirstKey = "Local.User.Settings.First.";

    /// <summary>Updates the owner after a login.</summary>
    /// <param name="player">The player's id; 0 if it is unknown.</param>
    /// <returns>
    /// Whether this machine stores the player's settings from now on, and whether the settings stored so far already belong to the player.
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
