using VL2.Features;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using static VL2.Rewards.ResourceSource;

namespace VL2.Seasons;

/// <summary>Finds missing resources among the season's rewards.</summary>
internal sealed class SeasonResourceFinder : ResourceFinder
{
    protected override IEnumerable<ResourceSource> Find(PricePart[] missing)
    {
        if (!FeaturesManager.IsAvailable(FeatureId.Season)) return [];
        var ready = FindAmong(SeasonRoads.GetReady(), missing, "Finder|Season", SeasonRoads.TakeAll);
        return ready.Concat(FindAhead(missing)).Concat(FindInPass(missing));
    }

    /// <summary>Finds resources that the pass would unlock immediately. They are taken right after the purchase.</summary>
    private static IEnumerable<ResourceSource> FindInPass(PricePart[] missing)
    {
        if (SocialUtils.player.season.hasPass || SeasonPassProducts.pass is not { } pass) return [];
        var road = SeasonPassManager.instance.road;
        var now = road.GetAtOnce(pass.levels);
        var later = road.steps.Skip(road.reached + pass.levels).SelectMany(step => step.pass);
        return from found in Find(now, missing).Take(1)
               select new ResourceSource(Way.Pass, "icon/season-key", "Finder|Pass", pass.content!, pass.price!,
                   button => PurchasesManager.Buy(button, pass.id, isBought =>
                   {
                       if (isBought) SeasonRoads.TakeAll(button);
                   }))
               {
                   amount = found.amount, rewards = (Choose(now, missing), Choose(later, missing)),
               };
    }

    /// <summary>Finds missing forge resources among the free rewards that the player hasn't reached yet.</summary>
    private static IEnumerable<ResourceSource> FindAhead(PricePart[] missing)
        => from found in Find(SeasonRoads.GetAhead(), Array.FindAll(missing, IsForSmith))
           select new ResourceSource(Way.Quest, "icon/ticket", "Finder|SeasonAhead", "Finder|Look", _ => HomeScreen.current?.Open(HomeScreen.Season))
           {
               amount = found.amount,
           };

    /// <summary>
    /// Finds the pass that contains a look. For passes of later seasons, the source has no button. New players who don't know the season yet have
    /// never heard of a pass, so they don't see it.
    /// </summary>
    protected override IEnumerable<ResourceSource> Find(ProfileSkin skin)
    {
        if (skin.season == 0 || SocialUtils.player.IsToCome(FeatureId.Season)) yield break;
        if (SocialUtils.player.challenges.GetBattlePass() is not { } pass) yield break;
        var season = SeasonInfo.Get(skin.season);
        var isNow = season == SeasonInfo.Get(pass.seasonId);
        var canLook = isNow && FeaturesManager.IsAvailable(FeatureId.Season);
        yield return new(Way.Pass, "icon/season-key", isNow ? "Look|InPass" : "Look|InLaterPass", canLook ? "Finder|Look" : default,
            _ => HomeScreen.current?.Open(HomeScreen.Season))
        {
            place = season.GetTitle(),
        };
    }
}
