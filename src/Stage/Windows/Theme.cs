using KX;

namespace Stage.Windows;

/// <summary>
/// Colours, type sizes, radii, gaps and timings of the whole interface: a picture book of painted wood and parchment, lit from the upper left.
/// Lengths are in units of the interface, of which a screen shows at least 1280 x 720.
/// </summary>
public static partial class Theme
{
    /// <summary>The dark warm line around everything.</summary>
    public static Color outline { get; set; } = Color.Parse("#3d2a1e");

    public static Color wood { get; set; } = Color.Parse("#a9683a");
    public static Color parchment { get; set; } = Color.Parse("#f7e6c4");

    /// <summary>The land behind the pages, as long as nobody has painted any.</summary>
    public static Color land { get; set; } = Color.Parse("#7fa66b");

    /// <summary>Hollows in wood and parchment: slots, troughs, fields to write in.</summary>
    public static Color hollow { get; set; } = Color.Parse("#7a4a2c");

    /// <summary>The colour of what should be pressed next, and of nothing else.</summary>
    public static Color accent { get; set; } = Color.Parse("#ffb21f");

    /// <summary>Buttons beside the one to press next.</summary>
    public static Color quiet { get; set; } = Color.Parse("#c98d55");

    public static Color good { get; set; } = Color.Parse("#6fae3c");
    public static Color bad { get; set; } = Color.Parse("#d8503a");

    /// <summary>Prices beyond what the player has, and other warnings on wood.</summary>
    public static Color tooDear { get; set; } = Color.Parse("#ffa08c");

    /// <summary>Out of reach for now.</summary>
    public static Color disabled { get; set; } = Color.Parse("#b3a692");

    /// <summary>Writing on parchment, and the paler kind for what matters less.</summary>
    public static Color ink { get; set; } = Color.Parse("#4a2c1c");
    public static Color paleInk { get; set; } = Color.Parse("#73543a");

    /// <summary>Good and bad news on parchment: <see cref="good"/> and <see cref="bad"/> are too light for letters.</summary>
    public static Color goodInk { get; set; } = Color.Parse("#305c12");
    public static Color badInk { get; set; } = Color.Parse("#9c2a14");

    /// <summary>Writing on wood and buttons.</summary>
    public static Color chalk { get; set; } = Color.Parse("#fff6e0");

    /// <summary>Laid over what lies behind a popup.</summary>
    public static Color shade { get; set; } = Color.Parse("#2a160ea6");

    /// <summary>Shows how far something is scrolled.</summary>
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

    /// <summary>Buttons with a text are at least this wide.</summary>
    public static float buttonWidth { get; set; } = 170;
    /// <summary>Room that a setting needs beside its name, or else it stands below it.</summary>
    public static float settingWidth { get; set; } = 230;

    public static float cardPicture { get; set; } = 120;
    public static float slotSize { get; set; } = 92;
    public static float rowHeight { get; set; } = 72;
    public static float iconSize { get; set; } = 40;
}
