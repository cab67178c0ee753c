using KX.Content;

namespace VL2.Matches;

/// <summary>One thing that a match has brought.</summary>
/// <param name="amount">0 for a thing of which there is only one.</param>
public sealed record Gain(PictureId picture, int amount, string title)
{
    /// <summary>It comes seldom enough to be celebrated.</summary>
    public bool isRare { get; init; }
}
