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
        /// The index of the skin of which this is a copy; 0 for none. Once the season of the original is over, players who don't have it can get the
        /// copy instead.
        /// </summary>
        public int substituteFor;
    }
}

/// <summary>The look and the name of a hero in one skin. Title, description and icons are those of the hero in this skin.</summary>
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
