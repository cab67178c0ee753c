using System.Collections;
using KX;
using KX.Engine;
using VL2.Accounts;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.User;

/// <summary>Keeps the player's settings, and knows the servers that the player's requests go to.</summary>
public sealed partial class UsersManager : BaseManager<UsersManager>
{
    /// <summary>Until the player has chosen, a gamepad is felt.</summary>
    public const string VibrationChosenKey = "Local.User.Settings.Defaults.Vibration";

    private const string SettingsKey = "Local.User.Settings.v4";

    public Settings settings { get; private set; } = new();

    private static LocalProfile profile => SocialUtils.player;

    /// <summary>What was chosen at earlier starts; nothing at the first.</summary>
    public static Settings? ReadSettings() => Settings.FromJson(PlayerPrefs.GetString(SettingsKey, null));

    public override void OnCreate() => Screen.FullScreenChanged += OnFullScreenChanged;

    protected override void OnDestroy() => Screen.FullScreenChanged -= OnFullScreenChanged;

    public override IEnumerator Initialize(Action? callback)
    {
        Load();
        return base.Initialize(callback);
    }

    /// <summary>The player may have chosen other settings elsewhere. Now the language may change too.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        if (Settings.FromJson(profile.binDataRaw.GetString(SettingsKey)) is { } own) settings.CopyFrom(own);
        settings.Apply();
        Save();
        return base.InitializeAfterAuth(callback);
    }

    public void Load()
    {
        var known = ReadSettings();
        settings = known ?? new Settings().Default();
        if (!PlayerPrefs.GetBool(VibrationChosenKey, false)) settings.vibration = true;
        settings.Apply();
        if (known == null) Save();
    }

    /// <summary>On this machine, and with the profile as soon as it is known whose that is.</summary>
    public void Save()
    {
        var text = settings.ToJson();
        PlayerPrefs.SetString(SettingsKey, text);
        PlayerPrefs.Save();
        var isProfileKnown = Managers.Managers.GetState() >= State.AfterAuth && profile.serverUserId != 0;
        if (isProfileKnown) profile.binDataRaw.SetString(SettingsKey, text);
    }

    /// <summary>The player can also switch with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (settings.fullscreen == isFullScreen) return;
        settings.fullscreen = isFullScreen;
        Save();
    }
}
