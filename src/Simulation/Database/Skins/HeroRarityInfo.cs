using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>How rare a hero's look is. Nobody is stronger in a rare one.</summary>
public sealed class HeroRarityInfo : DatabaseItem<HeroRarityInfo>
{
    public LocalizationKey keyCaption;

    /// <summary>Of the frame around the look, and behind the caption.</summary>
    public Color color;
}
