using System.Collections;
using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Stores the player's settings, and knows the addresses of the servers for the player's requests.</summary>
public sealed partial class UsersManager : BaseManager<UsersManager>
{
    /// <summary>The preference that says whether the player has chosen if gamepads vibrate. Until then their server decides.</summary>
    public const string VibrationChosenKey = "Local.User.Settings.Defaults.Vibration";

    public const string SettingsKey = "Local.User.Settings.v4";

    /// <summary>The settings that the next start finds on this machine: at home those in use, elsewhere those from <see cref="KeepApart"/>.</summary>
    private Settings? kept;

    /// <summary>The settings as they were last stored, to find what has changed since.</summary>
    private Settings last = new();

    public Settings settings { get; private set; } = new();

    public static bool hasChosenVibration => PlayerPrefs.GetBool(VibrationChosenKey, false);

    /// <summary>Raised with the text of the settings when they are stored.</summary>
    public static event Action<string>? onSaved;

    /// <summary>The settings of earlier starts; null at the first one.</summary>
    public static Settings? ReadSettings() => Settings.FromJson(PlayerPrefs.GetString(SettingsKey, null));

    public override void OnCreate()
    {
        Read(); // the player can press a key before all is loaded
        Screen.FullScreenChanged += OnFullScreenChanged;
    }

    protected override void OnDestroy() => Screen.FullScreenChanged -= OnFullScreenChanged;

    public override IEnumerator Initialize(Action? callback)
    {
        Load();
        return base.Initialize(callback);
    }

    public void Load()
    {
        Read();
        settings.Apply();
        Store();
    }

    /// <summary>
    /// From now on, the settings are those that the player has on another person's server. They don't replace the player's own: this machine keeps
    /// only what the player changes meanwhile.
    /// </summary>
    /// <param name="isOwner">Whether this is the player's own machine. It keeps nothing of other players.</param>
    public void KeepApart(bool isOwner) => kept = isOwner ? ReadSettings() : null;

    /// <summary>Saves all changes.</summary>
    /// <param name="byHand">Whether the player has made the changes, or the game has detected something by itself.</param>
    public void Save(bool byHand = true)
    {
        settings.TakeChange(last, settings, byHand);
        if (kept != settings) kept?.TakeChange(last, settings, byHand);
        Store();
    }

    /// <summary>Stores the settings as they are, without marking anything as changed.</summary>
    public void Store()
    {
        last = new(settings);
        if (kept != null) PlayerPrefs.SetString(SettingsKey, kept.ToJson());
        PlayerPrefs.Save();
        onSaved?.Invoke(settings.ToJson());
    }

    private void Read()
    {
        kept = settings = ReadSettings() ?? new Settings().Default();
        if (!hasChosenVibration) settings.vibration = true;
        last = new(settings);
    }

    /// <summary>Adopts the mode of the window, since the player can also switch it with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (settings.fullscreen == isFullScreen) return;
        settings.fullscreen = isFullScreen;
        Save();
    }
}
