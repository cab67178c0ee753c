using Stage.Drawing;

namespace Stage.Windows;

/// <summary>The purpose of a text, from which the theme derives its look.</summary>
public enum TextRole { Body, Small, Strong, Heading, Title, Button, Number, BigNumber, Banner, Badge, Gauge, Logo, Story }

// Text styles, one for each role.
public static partial class Theme
{
    public static TextStyle body { get; set; } = new(21);

    /// <summary>For stories and other longer texts.</summary>
    public static TextStyle story { get; set; } = new(29);
    public static TextStyle small { get; set; } = new(17);
    public static TextStyle strong { get; set; } = new(21, TextWeight.Bold);
    public static TextStyle heading { get; set; } = new(28, TextWeight.Black);
    public static TextStyle title { get; set; } = new(36, TextWeight.Black) { outline = 4, outlineColor = outline };
    public static TextStyle button { get; set; } = new(26, TextWeight.Black) { outline = 3, outlineColor = outline };
    public static TextStyle number { get; set; } = new(28, TextWeight.Black);
    public static TextStyle bigNumber { get; set; } = new(48, TextWeight.Black) { outline = 5, outlineColor = outline };

    /// <summary>The title on the page of an event.</summary>
    public static TextStyle banner { get; set; } = new(56, TextWeight.Black) { outline = 6, outlineColor = outline };

    /// <summary>Short texts with an outline, such as counters on buttons.</summary>
    public static TextStyle badge { get; set; } = new(20, TextWeight.Black) { outline = 3, outlineColor = outline };

    /// <summary>Text on progress bars, small enough to leave the filling visible above and below.</summary>
    public static TextStyle gauge { get; set; } = new(17, TextWeight.Black) { outline = 2.5f, outlineColor = outline };

    /// <summary>The game's name on its title screen.</summary>
    public static TextStyle logo { get; set; } = new(112, TextWeight.Black) { outline = 10, outlineColor = outline };

    public static TextStyle StyleOf(TextRole role) => role switch
    {
        TextRole.Small => small,
        TextRole.Strong => strong,
        TextRole.Heading => heading,
        TextRole.Title => title,
        TextRole.Button => button,
        TextRole.Number => number,
        TextRole.BigNumber => bigNumber,
        TextRole.Banner => banner,
        TextRole.Badge => badge,
        TextRole.Gauge => gauge,
        TextRole.Logo => logo,
        TextRole.Story => story,
        _ => body,
    };
}
