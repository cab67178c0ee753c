using System.Collections;
using KX;
using KX.Engine;

namespace VL2.Managers;

/// <summary>Keeps the player's settings, and knows the servers that the player's requests go to.</summary>
public sealed partial class UsersManager : BaseManager<UsersManager>
{
    /// <summary>The preference that says whether the player has chosen if gamepads are felt. Until then their server says so.</summary>
    public const string VibrationChosenKey = "Local.User.Settings.Defaults.Vibration";

    public const string SettingsKey = "Local.User.Settings.v4";

    /// <summary>What the next start finds on this machine: at home the settings themselves, elsewhere what <see cref="KeepApart"/> says.</summary>
    private Settings? kept;

    /// <summary>The settings as they were stored last, which tells what has been changed since.</summary>
    private Settings last = new();

    public Settings settings { get; private set; } = new();

    public static bool hasChosenVibration => PlayerPrefs.GetBool(VibrationChosenKey, false);

    /// <summary>Raised with the settings as they are stored.</summary>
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
    /// From now on the settings are those that the player has on somebody else's server. These don't follow them home: this machine keeps only what
    /// they change meanwhile.
    /// </summary>
    /// <param name="isOwner">Whether it is their machine. Of others it keeps nothing.</param>
    public void KeepApart(bool isOwner) => kept = isOwner ? ReadSettings() : null;

    /// <summary>Saves what has been changed.</summary>
    /// <param name="byHand">Whether the player has done that, or the game has noticed something by itself.</param>
    public void Save(bool byHand = true)
    {
        settings.TakeChange(last, settings, byHand);
        if (kept != settings) kept?.TakeChange(last, settings, byHand);
        Store();
    }

    /// <summary>Stores the settings, which are as the player wants them, wherever they chose that.</summary>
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

    /// <summary>Follows the window, since the player can also switch with a key.</summary>
    private void OnFullScreenChanged(bool isFullScreen)
    {
        if (settings.fullscreen == isFullScreen) return;
        settings.fullscreen = isFullScreen;
        Save();
    }
}
