using VL2.ServerApi;

namespace VL2.Profiles;

// Determines which parts of the game are already shown to the player. All other parts are hidden, but still collect progress. A part also appears
// earlier if the player uses or needs it.
public sealed partial class LocalProfile
{
    /// <summary>The number of battles after which new players see everything at the latest.</summary>
    private const int BattlesToKnowAll = 25;

    /// <summary>
    /// Whether the player still sees only the campaign and the first heroes. Everything else appears when the season is unlocked, or on a friend's
    /// server.
    /// </summary>
    public bool isNewcomer => Guidance.isNeeded && !Knows(FeatureId.Season);

    /// <summary>Whether ratings and leagues are shown: after the first rated match, or once hero leagues are unlocked.</summary>
    public override bool knowsRating => eloRating > 0 || season.bestRating > 0 || stat.total.ratedMatches > 0 || Knows(FeatureId.HeroLeagues);

    /// <summary>Whether the heroes' skill trees are shown. They matter only in online matches, and are unlocked with the hero leagues.</summary>
    public bool knowsTraining => Knows(FeatureId.HeroLeagues) || !Guidance.isGradual || heroes.Exists(hero => hero.skills.isTrained);

    /// <summary>Whether ranks and the heroes' reward tracks are shown.</summary>
    public bool knowsRanks => Knows(FeatureId.HeroLeagues) || !Guidance.isNeeded
        || heroes.Exists(hero => hero.needsRank || hero.rank > 1 || hero.trophyRoad.ranks.Any(rank => rank.hasPass));

    /// <summary>Whether achievements, weekly quests and the quests' reward tracks are shown.</summary>
    public bool knowsDeeds => Knows(FeatureId.Events) || Array.Exists(metaQuests.data.achievements ?? [], deed => deed.currentLevel > 0);

    /// <summary>
    /// Whether everything that appears together with a feature is shown, for example achievements together with events. After
    /// <see cref="BattlesToKnowAll"/> battles, all of it is shown, because a server's owner can unlock the feature late or never.
    /// </summary>
    public bool Knows(FeatureId part)
        => features.IsOpen(part) || stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games) >= BattlesToKnowAll;
}
