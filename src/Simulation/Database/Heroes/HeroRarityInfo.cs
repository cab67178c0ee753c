using KX;
using KX.Content;
using KX.Engine;

namespace VL2.Database;

/// <summary>The colours and frames by which a rare hero is known.</summary>
public sealed class HeroRarityInfo : DatabaseTagItem<HeroRarityInfo>
{
    public Color color;
    public Gradient? gradient;
    public LocalizationKey keyCaption;
    public LocalizationKey keyCaptionShort;
    public PictureId border;
    public PictureId skillsBorder;
    public PictureId levelBorder;
    public RarityVariants[]? rarityVariants;
    public PictureId captionBack;
    public PictureId borderVariant;

    public PictureId GetLevelBorder(RarityVariant variant) => Find(variant)?.levelBorder ?? levelBorder;

    public PictureId GetCaptionBack(RarityVariant variant) => Find(variant)?.captionBack ?? captionBack;

    private RarityVariants? Find(RarityVariant variant) => rarityVariants?.FirstOrDefault(candidate => candidate.rarity == variant);

    public enum RarityVariant
    {
        Default,
        Variant1,
    }

    public sealed class RarityVariants
    {
        public RarityVariant rarity;
        public PictureId levelBorder;
        public PictureId captionBack;
    }
}
