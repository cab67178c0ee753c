using KX;
using KX.Content;
using VL2.Database.Skills;

namespace VL2.Database;

public sealed class SkinsHeroInfo : DatabaseItem<SkinsHeroInfo>
{
    public SkinHeroInfo? defaultSkin;
    public Item[]? items;

    /// <summary>The skin with this index; if there is none, the usual skin.</summary>
    public SkinHeroInfo? GetSkinInfo(int skinIndex) => Find(skinIndex)?.skin ?? defaultSkin;

    public Item? Find(int skinIndex) => items?.FirstOrDefault(item => item.skinIndex == skinIndex);

    public sealed class Item
    {
        public int skinIndex;
        public SkinHeroInfo? skin;

        /// <summary>The seasons in which the skin can be won.</summary>
        public ChallengeSeason[]? challengeSeasons;

        /// <summary>
        /// The index of the skin of which this is a copy; 0 if it isn't a copy. Players who don't have the original can get the copy after the
        /// original's season.
        /// </summary>
        public int substituteFor;
    }
}

/// <summary>The name and the look of a hero with a certain skin.</summary>
public sealed class SkinHeroInfo : DatabaseItemInfo<SkinHeroInfo>
{
    public LocalizationKey skinDescription;
    public Color color;

    /// <summary>The rarity of the skin; null for an ordinary one.</summary>
    public HeroRarityInfo? uiRaritySkin;
    public SkinEffects? effects;

    public override LocalizationKey GetDescription() => skinDescription.IsNone() ? description : skinDescription;
}

/// <summary>The rarity of a hero's skin or a portrait. It has no influence on the hero's strength.</summary>
public sealed class HeroRarityInfo : DatabaseItem<HeroRarityInfo>
{
    public LocalizationKey keyCaption;

    /// <summary>The colour of the frame around the picture, and behind the caption.</summary>
    public Color color;
}

/// <summary>Visual effects that a hero with this skin has in battles.</summary>
public sealed class SkinEffects
{
    /// <summary>Shown on the roof of each of the hero's buildings.</summary>
    public SkillVisualEffect? roofEffect;

    /// <summary>Shown wherever the hero casts a skill.</summary>
    public SkillVisualEffect? castEffect;

    /// <summary>Other looks for the effects of the hero's skills.</summary>
    public EffectReplacement[] replacements = [];

    public struct EffectReplacement
    {
        public SkillVisualEffect? usual;
        public SkillVisualEffect? effect;
    }
}
