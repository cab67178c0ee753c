using System.Collections;
using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Stores the player's settings, and knows the addresses of the servers for the player's requests.</summary>
public sealed partial class UsersManager : BaseManager<UsersManager>
{
    /// <summary>The preference that is set once the player has turned the vibration of gamepads on or off on this machine.</summary>
    public const string VibrationChosenKey = "Local.User.Settings.Defaults.Vibration";

    public const string SettingsKey = "Local.User.Settings.v4";

    /// <summary>
    /// The settings to store on this machine; null while it stores those of another player. This is the same object as <see cref="settings"/>, except
    /// on another person's server.
    /// </summary>
    private Settings? kept;

    /// <summary>The settings as they were last stored, to find what has changed since.</summary>
    private Settings last = new();

    public Settings settings { get; private set; } = new();

    public static bool hasChosenVibration => PlayerPrefs.GetBool(VibrationChosenKey, false);

    /// <summary>Raised with the text of the settings when they are stored.</summary>
    public static event Action<string>? onSaved;

    /// <summary>The settings that are stored on this machine; null if there are none or if they are invalid.</summary>
    public static Settings? ReadSettings() => Settings.FromJson(PlayerPrefs.GetString(SettingsKey, null));

    public override void OnCreate()
    {
        Read(); // already here, so that switching full screen on or off is saved even before the game is loaded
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
    /// Separates the settings that this machine stores from those of another person's server. Called after the login to such a server. From then on,
    /// only the player's later changes are added to the stored settings.
    /// </summary>
    /// <param name="isOwner">Whether this machine stores the settings of the current player.</param>
    public void SeparateSettings(bool isOwner) => kept = isOwner ? ReadSettings() : null;

    /// <summary>Saves all changes.</summary>
    /// <param name="byHand">
    /// Whether the player has changed the settings deliberately; false if the game only remembers their last choice in a battle.
    /// </param>
    public void Save(bool byHand = true)
    {
        settings.RecordChange(last, settings, byHand);
        if (kept != settings) kept?.RecordChange(last, settings, byHand);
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

    /// <summary>Stores whether the window fills the screen, because the player can also switch this with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (settings.fullscreen == isFullScreen) return;
        settings.fullscreen = isFullScreen;
        Save();
    }
}
