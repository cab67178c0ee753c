using System.Collections;
using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Keeps the player's settings, and knows the servers that the player's requests go to.</summary>
public sealed partial class UsersManager : BaseManager<UsersManager>
{
    /// <summary>The preference that says whether the player has chosen if gamepads are felt. Until then they are.</summary>
    public const string VibrationChosenKey = "Local.User.Settings.Defaults.Vibration";

    public const string SettingsKey = "Local.User.Settings.v4";

    public Settings settings { get; private set; } = new();

    /// <summary>Raised with the settings as they are stored.</summary>
    public static event Action<string>? onSaved;

    /// <summary>The settings of earlier starts; null at the first one.</summary>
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

    /// <summary>Saves what the player has changed by hand.</summary>
    public void Save()
    {
        settings.changed = WallClock.UtcNow.ToUnixTimeMilliseconds();
        Store();
    }

    /// <summary>Stores the settings, which are as the player wants them, wherever they chose that.</summary>
    public void Store()
    {
        var text = settings.ToJson();
        PlayerPrefs.SetString(SettingsKey, text);
        PlayerPrefs.Save();
        onSaved?.Invoke(text);
    }

    /// <summary>Follows the window, since the player can also switch with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (settings.fullscreen == isFullScreen) return;
        settings.fullscreen = isFullScreen;
        Save();
    }
}
