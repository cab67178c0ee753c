using KX.Content;
using Stage.Texts;
using VL2.Events;
using VL2.Events.Graphs;
using VL2.Events.Road;
using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Matches;

/// <summary>
/// Finds the progress bars to show after a match: those of the player's level, of events, of the hero, of the rating and of the season.
/// </summary>
internal static class RoadGains
{
    /// <param name="nextHero">Before the match, the next hero to join the player; null if there was none.</param>
    /// <param name="isVictory">Whether the match brings the rewards of a victory. Not every victory does.</param>
    public static IEnumerable<RoadGainComponent> Of(BattleDropTO drop, NextHero? nextHero, bool isVictory)
    {
        if (drop.before is not { } before) yield break;
        if (drop.experience > 0 && before.experience > 0 && SocialUtils.player.knowsLevel)
            yield return new LevelGainComponent(before.experience, drop.experience, nextHero);

        foreach (var road in OfEvents(drop, before, isVictory)) yield return road; // events come before the following bars, because they end soon

        var (hero, steps) = (SocialUtils.player.GetHeroItem(drop.heroId), drop.heroProgress.GetTotalTokens());
        if (steps > 0 && SocialUtils.player.knowsRanks && hero?.trophyRoad.GetNextRank(before.heroPoints) is { } rank and > 0)
            yield return new RankGainComponent(hero, rank, before.heroPoints, steps) { meaning = DescribeRank(hero, rank, drop.heroProgress) };

        if (!FeaturesManager.IsAvailable(FeatureId.Season)) yield break;
        var (rating, points) = (drop.ratingProgress.totalCups, drop.battlePassProgress.GetTotalTokens());
        if (rating > 0 && !SocialUtils.player.learnsRatingLater && TrophyRoadManager.instance.FindNext(before.bestRating) is { } reward)
            yield return new RewardRoadGainComponent(TrophyRoadManager.instance, reward, before.rating, before.rating + rating);
        if (points > 0 && SeasonPassManager.instance.FindNext(before.passPoints) is { } level)
            yield return new RewardRoadGainComponent(SeasonPassManager.instance, level, before.passPoints, before.passPoints + points)
            {
                purpose = () => (SeasonPassManager.instance.GetTitle(before.passPoints + points), "Gain|RoadText"),
            };
    }

    /// <summary>Describes what a hero's points are for, and how many points the pass of the current rank has added or would have added.</summary>
    /// <param name="next">The hero's next rank.</param>
    private static LocalizationKey DescribeRank(ProfileHero hero, int next, HeroProgressTO gained)
    {
        var rank = next - 1;
        if (gained.tokensHeroPass > 0) return Localization.Get("Gain|OfRankPass", next, rank, gained.tokensHeroPass);
        return gained.tokensMissedWithoutPass > 0 && hero.trophyRoad.ranks[rank - 1] is { pass: not null, passIsWorthIt: true }
            ? Localization.Get("Gain|WithRankPass", next, rank, gained.tokensMissedWithoutPass) : Localization.Get("Gain|RankPoints", next);
    }

    /// <summary>The progress towards the next reward of each event in which the match has brought points.</summary>
    private static IEnumerable<RoadGainComponent> OfEvents(BattleDropTO drop, BeforeMatchTO before, bool isVictory)
        => from cargo in (drop.bonus ?? []).SelectMany(bonus => bonus.slots ?? [])
           where cargo.challengePoint is { challengeId: not ChallengesTO.BattlePass }
           let gained = cargo.challengePoint!
           let road = FindRoad(gained.challengeId)
           let points = Array.Find(before.eventPoints ?? [], other => other.challengeId == gained.challengeId)?.count ?? 0
           let next = road.FindNext(points)
           where next != null
           select new RewardRoadGainComponent(road, next, points, points + gained.count)
           {
               purpose = () => (road.title, DescribeEvent(gained.challengeId, isVictory)),
           };

    /// <summary>Describes what an event's points are for, and how many points the event's pass adds to a victory.</summary>
    private static LocalizationKey DescribeEvent(int number, bool isVictory) => CurrentEvent.Find(number) switch
    {
        { rules.bonusPointsOnWinPass: > 0 and var more, progress.hasPass: true } when isVictory => Localization.Get("Gain|OfPass", more),
        { rules: { pass: not null, bonusPointsOnWinPass: > 0 and var more }, progress.hasPass: false } => Localization.Get("Gain|WithPass", more),
        _ => "Gain|RoadText",
    };

    private static IRewardRoad FindRoad(int number) => CurrentEvent.Find(number)?.rules.graph != null ? new GraphRoad(number) : new EventRoad(number);
}
