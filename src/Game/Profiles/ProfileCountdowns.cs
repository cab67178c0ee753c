using KX.Engine;
using Stage.Windows;
using VL2.UI;
using Mask = VL2.ServerApi.ProfileRequestMask;

namespace VL2.Profiles;

/// <summary>Runs the countdowns of the profile. When one ends, the affected sections are requested again.</summary>
internal sealed class ProfileCountdowns(LocalUser profile)
{
    private static readonly (Func<LocalUser, float, bool> tick, Mask sections)[] countdowns =
    [
        ((profile, time) => profile.offers.UpdateTick(time), Mask.Offers),
        ((profile, time) => profile.challenges.UpdateTick(time), Mask.Full),
        ((profile, time) => profile.heroEvent.UpdateTick(time), Mask.Challenges),
        ((profile, time) => profile.premium.UpdateTick(time), Mask.Premium | Mask.Quests),
        ((profile, time) => profile.shop.UpdateTick(time), Mask.UpdateShop | Mask.Challenges), // events also have products of the day
        ((profile, time) => profile.forge.UpdateTick(time), Mask.Forge | Mask.HeroInventory),
        ((profile, time) => profile.mine.UpdateTick(time), Mask.UpdateShop),
        ((profile, time) => profile.regimes.UpdateTick(time), Mask.Regimes),
        ((profile, time) => profile.quests.UpdateTick(time), Mask.Quests | Mask.Ads),
        ((profile, time) => profile.metaQuests.UpdateTick(time), Mask.Quests),
        ((profile, time) => profile.heroes.Aggregate(false, (isOver, hero) => isOver | hero.heroLeague.UpdateTick(time)), Mask.Heroes),
        ((profile, time) => profile.dailyBoosters.UpdateTick(time), Mask.Skills | Mask.Heroes),
        ((profile, time) => profile.immunityBoosters.UpdateTick(time), Mask.Skills | Mask.Heroes),
    ];

    /// <summary>Seconds between two updates. This is enough, because the game shows whole seconds.</summary>
    private const double Step = 0.1;

    /// <summary>
    /// Seconds without an update after which the whole profile is requested, for example after a match, or after the machine has slept.
    /// </summary>
    private const double MaxGap = 60;

    private double last = Frame.RealTime;

    /// <summary>Updates the countdowns, except during a match. The time of the match is applied later.</summary>
    public void Update()
    {
        if (Frame.RealTime - last < Step) return;
        if (WindowSystem.Find<MatchScreen>() is { isRunning: true }) return;
        CatchUp();
        profile.fullRefresh.Update();
    }

    /// <summary>
    /// Applies the time since the last update. This is also called before an answer is applied, because that time belongs to the old countdowns.
    /// </summary>
    public void CatchUp()
    {
        var time = (float)(Frame.RealTime - last);
        last = Frame.RealTime;
        if (time <= 0 || profile.serverUserId == 0) return;
        foreach (var (tick, sections) in countdowns)
            if (tick(profile, time)) profile.Refresh(sections);
        profile.memory.Update(time);
        if (time > MaxGap) profile.fullRefresh.OnChanged();
    }
}
