using VL2.ServerApi;

namespace VL2.Profiles;

// What the player knows of the game by now. All else gathers in silence: until then it isn't shown, counted or told. Whoever has used or needs
// something before it opens knows it, too.
public sealed partial class LocalProfile
{
    /// <summary>How many battles it takes at most until the game has shown newcomers all that there is.</summary>
    private const int BattlesToKnowAll = 25;

    /// <summary>
    /// Whether the campaign and the first heroes are enough to look at. What can wait comes to light with the season, or on the server of a friend.
    /// </summary>
    public bool isNewcomer => Guidance.isNeeded && !Knows(FeatureId.Season);

    /// <summary>Whether ratings and leagues mean anything to the player: once a match of theirs was rated, or heroes compare themselves.</summary>
    public override bool knowsRating => eloRating > 0 || season.bestRating > 0 || stat.total.ratedMatches > 0 || Knows(FeatureId.HeroLeagues);

    /// <summary>Whether the player knows what heroes can learn. It counts only against others, and comes with the leagues of heroes.</summary>
    public bool knowsTraining => Knows(FeatureId.HeroLeagues) || !Guidance.isGradual || heroes.Exists(hero => hero.skills.isTrained);

    /// <summary>Whether the player knows ranks, and the roads on which heroes get them.</summary>
    public bool knowsRanks => Knows(FeatureId.HeroLeagues) || !Guidance.isNeeded
        || heroes.Exists(hero => hero.needsRank || hero.rank > 1 || hero.trophyRoad.ranks.Any(rank => rank.hasPass));

    /// <summary>Whether the player knows deeds, the quests of the week, and the roads along which quests lead.</summary>
    public bool knowsDeeds => Knows(FeatureId.Events) || Array.Exists(metaQuests.data.achievements ?? [], deed => deed.currentLevel > 0);

    /// <summary>
    /// Whether the player has met what comes to light together with a part of the game, such as deeds with the feasts. The owner of a server can open
    /// that part late or never, and then nothing else stays hidden for it.
    /// </summary>
    public bool Knows(FeatureId part)
        => features.IsOpen(part) || stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games) >= BattlesToKnowAll;
}
