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
    /// Now the language may change too. Each server where the player has been keeps a copy, and many are old: what they have changed last counts.
    /// Somebody else finds their own settings here.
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

    /// <summary>As soon as it is known whose profile it is.</summary>
    private static void Keep(string settings)
    {
        if (Managers.Managers.GetState() >= State.AfterAuth && profile.serverUserId != 0)
            profile.binDataRaw.SetString(UsersManager.SettingsKey, settings);
    }
}
