using KX;

namespace Stage.Windows;

/// <summary>
/// The colours, text styles, lengths, timings and sounds of the interface. It looks like a picture book of painted wood and parchment, lit from the
/// upper left. Lengths are in stage units, of which the screen shows at least 1280 x 720 at the normal interface size.
/// </summary>
public static partial class Theme
{
    /// <summary>The dark, warm colour of outlines and shadows.</summary>
    public static Color outline { get; set; } = Color.Parse("#3d2a1e");

    public static Color wood { get; set; } = Color.Parse("#a9683a");
    public static Color parchment { get; set; } = Color.Parse("#f7e6c4");

    /// <summary>The plain background of pages, used if the program draws no landscape there.</summary>
    public static Color land { get; set; } = Color.Parse("#7fa66b");

    /// <summary>Recesses in wood and parchment: slots, progress bars, text fields.</summary>
    public static Color hollow { get; set; } = Color.Parse("#7a4a2c");

    /// <summary>The colour of the main button, and of everything else that should stand out.</summary>
    public static Color accent { get; set; } = Color.Parse("#ffb21f");

    /// <summary>The colour of ordinary buttons.</summary>
    public static Color quiet { get; set; } = Color.Parse("#c98d55");

    public static Color good { get; set; } = Color.Parse("#6fae3c");
    public static Color bad { get; set; } = Color.Parse("#d8503a");

    /// <summary>A light red for prices that the player can't afford, and for other warnings.</summary>
    public static Color tooExpensive { get; set; } = Color.Parse("#ffa08c");

    /// <summary>Locked or unavailable for now.</summary>
    public static Color disabled { get; set; } = Color.Parse("#b3a692");

    /// <summary>Text on parchment. <see cref="paleInk"/> is for less important text.</summary>
    public static Color ink { get; set; } = Color.Parse("#4a2c1c");
    public static Color paleInk { get; set; } = Color.Parse("#73543a");

    /// <summary>Like <see cref="good"/> and <see cref="bad"/>, but dark enough for text on parchment.</summary>
    public static Color goodInk { get; set; } = Color.Parse("#305c12");
    public static Color badInk { get; set; } = Color.Parse("#9c2a14");

    /// <summary>Text on wood and buttons.</summary>
    public static Color chalk { get; set; } = Color.Parse("#fff6e0");

    /// <summary>Darkens what is behind a popup.</summary>
    public static Color shade { get; set; } = Color.Parse("#2a160ea6");

    /// <summary>Scroll bars.</summary>
    public static Color bar { get; set; } = Color.Parse("#3d2a1e80");

    public static float line { get; set; } = 3;
    public static float panelRadius { get; set; } = 26;
    public static float buttonRadius { get; set; } = 18;
    public static float slotRadius { get; set; } = 12;

    public static float smallGap { get; set; } = 8;
    public static float gap { get; set; } = 16;
    public static float panelPadding { get; set; } = 28;
    public static float screenMargin { get; set; } = 24;

    public static float buttonHeight { get; set; } = 68;

    /// <summary>The usual minimum width of buttons with a text.</summary>
    public static float buttonWidth { get; set; } = 170;
    /// <summary>The minimum width of a setting's control beside its name. With less space the control is placed below the name.</summary>
    public static float settingWidth { get; set; } = 230;

    public static float cardPicture { get; set; } = 120;
    public static float slotSize { get; set; } = 92;
    public static float rowHeight { get; set; } = 72;
    public static float iconSize { get; set; } = 40;
}
