using KX;
using KX.Content;

namespace VL2.Database;

/// <summary>The colour and frame by which a rare look of a hero is known.</summary>
public sealed class HeroRarityInfo : DatabaseItem<HeroRarityInfo>
{
    public Color color;
    public LocalizationKey keyCaption;
    public PictureId border;
}
