using KX;
using KX.Content;

namespace VL2.Database;

public sealed class SkinsHeroInfo : DatabaseItem<SkinsHeroInfo>
{
    public SkinHeroInfo? defaultSkin;
    public Item[]? items;

    /// <summary>The skin of an index, or the usual one.</summary>
    public SkinHeroInfo? GetSkinInfo(int skinIndex) => Find(skinIndex)?.skin ?? defaultSkin;

    public Item? Find(int skinIndex) => items?.FirstOrDefault(item => item.skinIndex == skinIndex);

    public sealed class Item
    {
        public int skinIndex;
        public SkinHeroInfo? skin;

        /// <summary>The seasons in which the skin can be won.</summary>
        public ChallengeSeason[]? challengeSeasons;

        /// <summary>
        /// The skin that this one stands in for: only who won that in its season wears it, and all who come later get this copy. 0 for all others.
        /// </summary>
        public int substituteFor;
    }
}

/// <summary>How a hero looks and is called. The title, description and icons are the hero's in this skin.</summary>
public sealed class SkinHeroInfo : DatabaseItemInfo<SkinHeroInfo>
{
    public int heroClientId;
    public LocalizationKey skinDescription;
    public LocalizationKey skinShopTitle;
    public LocalizationKey keyLockedCaption;
    public HeroRarityInfo? uiRaritySkin;
    public PictureId backViewAnimation;
    public PictureId mainViewAnimation;
    public Color color;
    public SkinEffects? effects;
    public PictureId skillPointIconSmall;
    public PictureId skillPointIconNormal;
    public PictureId skillPointIconLarge;
    public PictureId skillPointIconSmallTexture;
    public PictureId soulIcon;
    public PictureId soulIconTexture;
    public PictureId soulIconBack;
    public PictureId movieTextureResource;
    public PictureId mainTextureResource;
    public PictureId maskTextureResource;
    public PictureId shopItemBackResource;
    public PictureId heroUnlockBackResource;
    public PictureId heroUnlockIconResource;
    public PictureId heroPartIconResource;
    public PictureId rewardPlateHero;
    public PictureId cardsCollectionBack;
    public PictureId headIcon;
    public PictureId fullHeroIcon;

    /// <summary>The shop shows the hero mirrored.</summary>
    public bool horizontalFlipShopImage;

    public override LocalizationKey GetDescription() => skinDescription.IsNone() ? description : skinDescription;

    public PictureId GetSkillPointIcon(IconSize size) => size.Choose(skillPointIconSmall, skillPointIconNormal, skillPointIconLarge);
}
