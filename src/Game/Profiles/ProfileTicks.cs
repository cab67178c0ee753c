using KX.Engine;
using Stage.Windows;
using VL2.Gameplay;
using VL2.Online;
using VL2.ServerApi;
using static VL2.Profiles.CallbackEventType;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>Lets the countdowns of the profile run. When one ends, the server knows what comes next.</summary>
internal sealed class ProfileTicks(LocalUser profile)
{
    private static readonly (Func<LocalUser, float, Ticked> tick, CallbackEventType? second, Action<LocalUser> renew)[] countdowns =
    [
        ((profile, time) => profile.offers.UpdateTick(time), null, profile => profile.Refresh(Mask.Offers)),
        ((profile, time) => profile.challenges.UpdateTick(time), null, profile => profile.Refresh(Mask.Challenges)),
        ((profile, time) => profile.premium.UpdateTick(time), PremiumTimeChanged, profile => profile.Refresh(Mask.Premium | Mask.Quests)),
        ((profile, time) => profile.shop.UpdateTick(time), ShopTimeChanged, profile => profile.RefreshShop()),
        ((profile, time) => profile.customRules.UpdateTick(time), CustomRulesTimeChanged,
            profile => NetworkManager.GetCustomRules(answer => profile.SetCustomRules(answer.data))),
        ((profile, time) => profile.regimes.UpdateTick(time), RegimesTimeChanged, profile => profile.Refresh(Mask.Regimes)),
        ((profile, time) => profile.metaQuests.UpdateTick(time), MetaQuestsTimeChanged,
            profile => NetworkManager.GeMetaQuestData(answer => profile.SetMetaQuests(answer.data, MetaQuestsRequestMask.Full), MetaQuestsRequestMask.Full)),
        ((profile, time) => profile.liveActivities.UpdateTick(time), LiveActivitiesTimerChanged,
            profile => NetworkManager.GetLiveActivityData(answer => profile.SetLiveActivities(answer.data))),
        ((profile, time) => profile.dailyBoosters.UpdateTick(time), DailyBoostersTimeChanged, profile => profile.Refresh(Mask.Skills | Mask.Heroes)),
        ((profile, time) => profile.immunityBoosters.UpdateTick(time), ImmunityBoostersTimeChanged, profile => profile.Refresh(Mask.Skills | Mask.Heroes)),
        ((profile, time) => profile.hero90.UpdateTick(time), Hero90TimeChanged, profile => profile.Refresh(Mask.None)),
    ];

    private double last = Frame.RealTime;

    /// <summary>A match isn't disturbed. When it is over, all of its time passes at once.</summary>
    public void Update()
    {
        if (WindowSystem.Find<GameplayScreen>() is not { gameplay.battle.status: Battle.Status.Started }) CatchUp();
    }

    /// <summary>What has passed until now concerns the old countdowns, not those that come with an answer.</summary>
    public void CatchUp()
    {
        var time = (float)(Frame.RealTime - last);
        last = Frame.RealTime;
        if (time <= 0 || profile.serverUserId == 0) return;
        foreach (var (tick, second, renew) in countdowns)
        {
            var ticked = tick(profile, time);
            if (ticked != Ticked.Nothing && second is { } shown) profile.RaiseCallback(shown);
            if (ticked.HasFlag(Ticked.End)) renew(profile);
        }
        profile.memory.Update(time);
    }
}
