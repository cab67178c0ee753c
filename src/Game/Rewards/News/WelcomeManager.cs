using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Offers the gifts of the first days of play, once on each of them. Whoever is here for the first time shall fight before anything else, so they
/// begin after the first victory.
/// </summary>
public sealed class WelcomeManager() : FollowingManager<WelcomeManager>(CallbackEventType.StatisticChanged)
{
    private int lastDay;

    private bool isWaiting => profile.streakData.GetNotCollectedItems(Placements.Welcome).Length > 0
        && profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories) > 0;

    protected override void Refresh()
    {
        if (!isWaiting || lastDay == profile.activeDays) return;
        lastDay = profile.activeDays;
        PopupQueue.Add(PopupQueue.Urgency.Reward, () => // these gifts lie nowhere else
        {
            if (isWaiting) WindowSystem.Show<WelcomePopupScreen>();
        });
    }
}
