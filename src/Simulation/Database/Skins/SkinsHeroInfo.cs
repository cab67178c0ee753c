using KX;
using KX.Content;
using VL2.Database.Skills;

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
        /// The skin that this one replaces for later players: only those who won the original in its season wear that, and all others get this copy.
        /// 0 if it replaces none.
        /// </summary>
        public int substituteFor;
    }
}

/// <summary>How a hero looks and is called. The title, description and icons are the hero's in this skin.</summary>
public sealed class SkinHeroInfo : DatabaseItemInfo<SkinHeroInfo>
{
    public LocalizationKey skinDescription;
    public Color color;

    /// <summary>The rarity of the skin; null for one that everybody has from the beginning.</summary>
    public HeroRarityInfo? uiRaritySkin;
    public SkinEffects? effects;

    public override LocalizationKey GetDescription() => skinDescription.IsNone() ? description : skinDescription;
}

/// <summary>The rarity of a hero's skin or a portrait. It has no influence on the hero's strength.</summary>
public sealed class HeroRarityInfo : DatabaseItem<HeroRarityInfo>
{
    public LocalizationKey keyCaption;

    /// <summary>The colour of the frame around the skin, and behind the caption.</summary>
    public Color color;
}

/// <summary>
/// Visual effects for a hero with this skin during a battle, in addition to the usual ones or instead of them. They have no influence on the
/// simulation.
/// </summary>
public sealed class SkinEffects
{
    /// <summary>Shown on the roof of each of the hero's buildings.</summary>
    public SkillVisualEffect? roofEffect;

    /// <summary>Shown wherever the hero casts a skill.</summary>
    public SkillVisualEffect? castEffect;

    /// <summary>Other looks for the effects of the hero's skills.</summary>
    public Replacement[] replacements = [];

    public struct Replacement
    {
        public SkillVisualEffect? usual;
        public SkillVisualEffect? effect;
    }
}
