using System.Reflection;
using Stage.Sounds;

namespace VL2.Managers;

/// <summary>The player's settings. They are stored under the names of their fields, so the fields must not be renamed.</summary>
public sealed partial class Settings
{
    private static readonly FieldInfo[] stored = typeof(Settings).GetFields(BindingFlags.Public | BindingFlags.Instance);

    public Colorblind colorblind;

    /// <summary>
    /// The index of the language in the list of all languages. A new language can shift the indices, so the code of the language is stored as well,
    /// in <see cref="language"/>.
    /// </summary>
    public int languageIndex;

    /// <summary>The index of the choice in <see cref="qualities"/>.</summary>
    public int qualityIndex;

    /// <summary>The index of the share of a garrison that is sent: 25, 50, 75 or 100 percent.</summary>
    public int armyPercentIndex = 3;
    public bool showUpgradeArrows = true;

    /// <summary>Whether the share of a garrison that the player chooses in a battle is kept for the next one.</summary>
    public bool saveArmyPercentIndex = true;

    /// <summary>The index of the choice in <see cref="resolutions"/>.</summary>
    public int resolutionIndex;

    /// <summary>Whether the player's colours are the same in every match, and their ally's as well.</summary>
    public bool useDefaultColorPalette = true;
    public bool fullscreen = true;
    public bool vsync = true;
    public bool drawTerritories;
    public bool vibration;

    // Which tips are shown in a battle.
    public bool drawTipsStat;
    public bool drawTipsVillages = true;
    public bool drawTipsVillagesParameterSource = true;
    public bool drawTipsSkills;
    public bool drawTipsMorale;

    /// <summary>Whether emotions of other players are shown.</summary>
    public bool showEmotions = true;

    public bool longPressOnSettingsButton;
    public bool chatMute;

    public int fpsLimit = 30;

    // Volumes from 0 to 1.
    public float musicVolume = 0.5f;
    public float sfxVolume = Sound.DefaultEffectsVolume;
    public float voiceChatVolume = 1;

    /// <summary>The index of the choice in <see cref="InterfaceSize.all"/>.</summary>
    public int uiSize = 1;

    public bool seesNoColors => colorblind is { enabled: true, achromatopsia: true };

    public Settings() { }

    public Settings(Settings other) => CopyFrom(other);

    /// <summary>Raised when new settings have been applied.</summary>
    public event Action? onChanged;

    public void CopyFrom(Settings other)
    {
        foreach (var field in stored) field.SetValue(this, field.GetValue(other));
    }

    public bool IsEqualsTo(Settings other) => Array.TrueForAll(stored, field => Equals(field.GetValue(this), field.GetValue(other)));

    /// <summary>The settings for colour-blind players. <c>achromatopsia</c> means that they see no colours at all.</summary>
    public record struct Colorblind
    {
        public bool enabled;
        public bool achromatopsia;
    }
}
