using VL2.ServerApi;

namespace VL2.Profiles;

// Which parts of the game are already shown to the player. Everything else is hidden, but still collects progress. Players who use or need a part
// before it is unlocked see it, too.
public sealed partial class LocalProfile
{
    /// <summary>The number of battles after which new players see everything at the latest.</summary>
    private const int BattlesToKnowAll = 25;

    /// <summary>
    /// Whether the player still sees only the campaign and the first heroes. The rest appears with the season, or on a friend's server.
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
    /// Whether the things are shown that appear together with a feature, such as achievements with events. After enough battles they are shown in any
    /// case, since a server's owner can unlock the feature late or never.
    /// </summary>
    public bool Knows(FeatureId part)
        => features.IsOpen(part) || stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games) >= BattlesToKnowAll;
}
