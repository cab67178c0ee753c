using VL2.ServerApi;

namespace VL2.Profiles;

// What the player knows of the game by now. All else gathers in silence: until then it isn't shown, counted or told. Whoever has used or needs
// something before it opens knows it, too.
public sealed partial class LocalProfile
{
    /// <summary>Whether the campaign and the first heroes are enough to look at. What can wait comes to light with the season.</summary>
    public bool isNewcomer => !features.IsOpen(FeatureId.Season);

    /// <summary>Whether ratings and leagues mean anything to the player: as soon as a match of theirs was rated.</summary>
    public override bool knowsRating => eloRating > 0 || season.bestRating > 0 || stat.total.ratedMatches > 0;

    /// <summary>Whether the player knows what heroes can learn. It counts only against others, and comes with the leagues of heroes.</summary>
    public bool knowsTraining => features.IsOpen(FeatureId.HeroLeagues) || heroes.Exists(hero => hero.skills.isTrained);

    /// <summary>Whether the player knows ranks, and the roads on which heroes get them.</summary>
    public bool knowsRanks => features.IsOpen(FeatureId.HeroLeagues)
        || heroes.Exists(hero => hero.needsRank || hero.rank > 1 || hero.trophyRoad.ranks.Any(rank => rank.hasPass));

    /// <summary>Whether the player knows deeds, the quests of the week, and the roads along which quests lead.</summary>
    public bool knowsDeeds => features.IsOpen(FeatureId.Events) || Array.Exists(metaQuests.data.achievements ?? [], deed => deed.currentLevel > 0);
}
