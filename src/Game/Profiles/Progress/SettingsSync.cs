using System.Collections;
using VL2.Managers;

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
