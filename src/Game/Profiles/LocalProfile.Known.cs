using VL2.Online;
using VL2.ServerApi;

namespace VL2.Profiles;

// Determines which parts of the game are already shown to the player. Hidden parts still collect progress. A part is also shown before it is unlocked
// if the player already uses or needs it.
public sealed partial class LocalProfile
{
    /// <summary>
    /// Whether the player is in their first battles, after which the first feature opens. Until then, the main menu has only battles, heroes and
    /// cards. It has more for players who want to meet friends on another server, and for those who have joined in an earlier version of the game, in
    /// which everybody knew their level.
    /// </summary>
    public bool isBeginner => isAlone && IsToCome(FeatureId.Quests) && !knowsLevel && !Knows(FeatureId.Quests);

    /// <summary>Whether the player chooses among heroes. Beginners do so as soon as the first hero has joined them, at level 2.</summary>
    public bool choosesHero => !isBeginner || level > 1;

    /// <summary>Whether the player's own level is shown, and the heroes who join with the next levels.</summary>
    public bool knowsLevel => !IsToCome(FeatureId.PlayerLevel);

    /// <summary>
    /// Whether the player finds the news and their own page, on which they choose their name. For new players who are alone, these appear together
    /// with their level, but don't need it.
    /// </summary>
    public bool knowsOwnPage => !isAlone || knowsLevel || Knows(FeatureId.PlayerLevel);

    /// <summary>
    /// Whether the player finds the library. For new players who are alone, it appears together with knowledge, but doesn't need it.
    /// </summary>
    public bool knowsLibrary => !isAlone || !IsToCome(FeatureId.Knowledge) || Knows(FeatureId.Knowledge);

    /// <summary>
    /// Whether the player is new and doesn't see the season yet. The game shows less to such players, for example only one of the heroes who haven't
    /// joined yet.
    /// </summary>
    public bool isNewcomer => Onboarding.isNeeded && !Knows(FeatureId.Season);

    /// <summary>
    /// Whether ratings and leagues are shown to the player. Players who meet others see them from the first rated match. All others see them together
    /// with the hero leagues.
    /// </summary>
    public override bool knowsRating => Knows(FeatureId.HeroLeagues)
        || (!learnsRatingLater && (eloRating > 0 || season.bestRating > 0 || stat.total.ratedMatches > 0));

    /// <summary>
    /// Whether ratings and leagues stay hidden until the hero leagues open, even after rated matches. This is so for new players who don't meet
    /// others.
    /// </summary>
    public bool learnsRatingLater => isAlone && !Knows(FeatureId.HeroLeagues);

    /// <summary>Whether the player sees prices and free helps outside the market, which appear together with it, but don't need it.</summary>
    public bool knowsMarket => !IsToCome(FeatureId.Shop) || Knows(FeatureId.Shop);

    /// <summary>Whether the gear of others is shown. Players who know the game see it even before they can wear any on this server.</summary>
    public bool knowsGear => !IsToCome(FeatureId.Gear) || (!Onboarding.isGradual && !NeverOpens(FeatureId.Gear));

    /// <summary>Whether the heroes' skill trees are shown.</summary>
    public bool knowsTraining => Knows(FeatureId.HeroLeagues) || !Onboarding.isGradual || heroes.Exists(hero => hero.skills.isTrained);

    /// <summary>Whether ranks and the heroes' reward tracks are shown.</summary>
    public bool knowsRanks => Knows(FeatureId.HeroLeagues) || !Onboarding.isNeeded
        || heroes.Exists(hero => hero.needsRank || hero.rank > 1 || hero.trophyRoad.ranks.Any(rank => rank.hasPass));

    /// <summary>Whether achievements, weekly quests and the quests' reward tracks are shown. All of them are on the page of quests.</summary>
    public bool knowsAchievements => !IsToCome(FeatureId.Quests)
        && (Knows(FeatureId.Events) || Array.Exists(metaQuests.data.achievements ?? [], achievement => achievement.currentLevel > 0));

    /// <summary>
    /// Whether the player sees offers with a price and the free first days of premium outside the market, discounts, and more than a few numbers of
    /// rewards in the main menu. Before that, the player finds offers only by looking around the market.
    /// </summary>
    public bool knowsOffers => !Onboarding.isNeeded || Knows(FeatureId.Gear);

    /// <summary>Whether the player is learning the game on their own server, which no friends can reach.</summary>
    private static bool isAlone => Onboarding.isGradual && ChosenServer.address == null;

    /// <summary>Whether a feature will open after further battles.</summary>
    public bool IsToCome(FeatureId feature) => GetMatchesLeft(FeatureInfo.Get(feature)) > 0;

    /// <summary>Returns how many more battles the player has to wait for a feature. Only new players who are alone wait for some of them.</summary>
    public int GetMatchesLeft(FeatureInfo? feature) => features.GetMatchesLeft(feature, withFriends: !isAlone);

    /// <summary>Whether the owner of the server has closed a feature for good. Then nothing may speak of it.</summary>
    public bool NeverOpens(FeatureInfo? feature) => GetMatchesLeft(feature) > ProfileResponseTO.LockedFeatureTO.LongestWait;

    /// <inheritdoc cref="NeverOpens(FeatureInfo)"/>
    public bool NeverOpens(FeatureId feature) => NeverOpens(FeatureInfo.Get(feature));

    /// <summary>
    /// Whether things are shown that appear together with a feature, but don't need it. They also appear if the server unlocks the feature late or
    /// never.
    /// </summary>
    public bool Knows(FeatureId part) => features.IsOpen(part)
        || stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games) >= ProfileResponseTO.LockedFeatureTO.MatchesToKnowAll;

    /// <summary>Whether articles and trophies are shown that belong to a feature. Players who know the game see all of them.</summary>
    /// <param name="part">The feature; null if it belongs to none.</param>
    public bool ShowsThingsOf(FeatureInfo? part) => part == null || !Onboarding.isGradual || Knows((FeatureId)part.clientId);
}
