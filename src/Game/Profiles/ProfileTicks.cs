using KX.Engine;
using Stage.Windows;
using VL2.UI;
using static VL2.Profiles.CallbackEventType;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>Lets the countdowns of the profile run. When one ends, the server knows what comes next.</summary>
internal sealed class ProfileTicks(LocalUser profile)
{
    private static readonly (Func<LocalUser, float, Ticked> tick, CallbackEventType? second, Mask sections)[] countdowns =
    [
        ((profile, time) => profile.offers.UpdateTick(time), null, Mask.Offers),
        ((profile, time) => profile.challenges.UpdateTick(time), null, Mask.Full),
        ((profile, time) => profile.premium.UpdateTick(time), PremiumTimeChanged, Mask.Premium | Mask.Quests),
        ((profile, time) => profile.shop.UpdateTick(time), ShopTimeChanged, Mask.UpdateShop),
        ((profile, time) => profile.forge.UpdateTick(time), null, Mask.Forge),
        ((profile, time) => profile.mine.UpdateTick(time), null, Mask.UpdateShop),
        ((profile, time) => profile.regimes.UpdateTick(time), RegimesTimeChanged, Mask.Regimes),
        ((profile, time) => profile.quests.UpdateTick(time), null, Mask.Quests | Mask.Ads),
        ((profile, time) => profile.metaQuests.UpdateTick(time), MetaQuestsTimeChanged, Mask.Quests),
        ((profile, time) => profile.heroes.Aggregate(Ticked.Nothing, (ticked, hero) => ticked | hero.heroLeague.UpdateTick(time)),
            TrophyRoadSeasonTimeChanged, Mask.Heroes),
        ((profile, time) => profile.dailyBoosters.UpdateTick(time), DailyBoostersTimeChanged, Mask.Skills | Mask.Heroes),
        ((profile, time) => profile.immunityBoosters.UpdateTick(time), ImmunityBoostersTimeChanged, Mask.Skills | Mask.Heroes),
    ];

    /// <summary>Players see whole seconds, so nothing has to look more often.</summary>
    private const double Step = 0.1;

    private double last = Frame.RealTime;

    /// <summary>A match isn't disturbed. When it is over, all of its time passes at once.</summary>
    public void Update()
    {
        if (Frame.RealTime - last < Step) return;
        if (WindowSystem.Find<MatchScreen>() is not { isGoingOn: true }) CatchUp();
    }

    /// <summary>What has passed until now concerns the old countdowns, not those that come with an answer.</summary>
    public void CatchUp()
    {
        var time = (float)(Frame.RealTime - last);
        last = Frame.RealTime;
        if (time <= 0 || profile.serverUserId == 0) return;
        foreach (var (tick, second, sections) in countdowns)
        {
            var ticked = tick(profile, time);
            if (ticked != Ticked.Nothing && second is { } shown) profile.RaiseCallback(shown);
            if (ticked.HasFlag(Ticked.End)) profile.Refresh(sections);
        }
        profile.memory.Update(time);
    }
}
