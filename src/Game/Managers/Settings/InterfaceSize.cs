/*
 * Offers the interface scales, each with its title.
 */
using KX.Content;

namespace VL2.Managers;

/// <summary>How large buttons and texts are.</summary>
public sealed record InterfaceSize(LocalizationKey title, float scale)
{
    /// <summary>
    /// Settings.uiSize is an index into this list, so a new order changes the chosen size.
    /// </summary>
    public static IReadOnlyList<InterfaceSize> all { get; } =
    [
        new("Settings|Size|Small", 0.8f),
        new("Settings|Size|Normal", 1),
        new("Settings|Size|Large", 1.6f),
    ];
}
