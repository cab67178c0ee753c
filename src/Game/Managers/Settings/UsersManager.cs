using System.Collections;
using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Keeps the player's settings, and knows the servers that the player's requests go to.</summary>
public sealed partial class UsersManager : BaseManager<UsersManager>
{
    /// <summary>Until the player has chosen, a gamepad is felt.</summary>
    public const string VibrationChosenKey = "Local.User.Settings.Defaults.Vibration";

    public const string SettingsKey = "Local.User.Settings.v4";

    public Settings settings { get; private set; } = new();

    /// <summary>Hears the settings as they are stored.</summary>
    public static event Action<string>? onSaved;

    /// <summary>What was chosen at earlier starts; nothing at the first.</summary>
    public static Settings? ReadSettings() => Settings.FromJson(PlayerPrefs.GetString(SettingsKey, null));

    public override void OnCreate() => Screen.FullScreenChanged += OnFullScreenChanged;

    protected override void OnDestroy() => Screen.FullScreenChanged -= OnFullScreenChanged;

    public override IEnumerator Initialize(Action? callback)
    {
        Load();
        return base.Initialize(callback);
    }

    public void Load()
    {
        var known = ReadSettings();
        settings = known ?? new Settings().Default();
        if (!PlayerPrefs.GetBool(VibrationChosenKey, false)) settings.vibration = true;
        settings.Apply();
        if (known == null) Store();
    }

    /// <summary>The player has changed something by hand.</summary>
    public void Save()
    {
        settings.changed = WallClock.UtcNow.ToUnixTimeMilliseconds();
        Store();
    }

    /// <summary>They are as the player wants them, wherever that was.</summary>
    public void Store()
    {
        var text = settings.ToJson();
        PlayerPrefs.SetString(SettingsKey, text);
        PlayerPrefs.Save();
        onSaved?.Invoke(text);
    }

    /// <summary>The player can also switch with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (settings.fullscreen == isFullScreen) return;
        settings.fullscreen = isFullScreen;
        Save();
    }
}
