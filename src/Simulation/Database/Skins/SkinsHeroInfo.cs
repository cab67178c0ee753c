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
        /// The skin that this one stands in for: only people who won that in its season wear it, and all who come later get this copy. 0 for all
        /// others.
        /// </summary>
        public int substituteFor;
    }
}

/// <summary>How a hero looks and is called. The title, description and icons are the hero's in this skin.</summary>
public sealed class SkinHeroInfo : DatabaseItemInfo<SkinHeroInfo>
{
    public LocalizationKey skinDescription;
    public Color color;

    /// <summary>How rare the skin is; none for what everybody has from the beginning.</summary>
    public HeroRarityInfo? uiRaritySkin;
    public SkinEffects? effects;

    public override LocalizationKey GetDescription() => skinDescription.IsNone() ? description : skinDescription;
}

/// <summary>How rare a hero's look or a portrait is. Nobody is stronger in a rare one.</summary>
public sealed class HeroRarityInfo : DatabaseItem<HeroRarityInfo>
{
    public LocalizationKey keyCaption;

    /// <summary>The colour of the frame around the look, and behind the caption.</summary>
    public Color color;
}

/// <summary>What players see of a hero in that look during a battle, beside the usual or in its place. The rules don't know it.</summary>
public sealed class SkinEffects
{
    /// <summary>What lies on the roof of each of their buildings.</summary>
    public SkillVisualEffect? roofEffect;

    /// <summary>What is seen wherever they cast a skill.</summary>
    public SkillVisualEffect? castEffect;

    /// <summary>Other looks of what their skills do.</summary>
    public Replacement[] replacements = [];

    public struct Replacement
    {
        public SkillVisualEffect? usual;
        public SkillVisualEffect? effect;
    }
}
