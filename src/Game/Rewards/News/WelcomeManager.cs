using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Offers the gifts for the first days of play, but only after the first victory, because new players should start with a battle.</summary>
public sealed class WelcomeManager() : ProfileObserver<WelcomeManager>(CallbackEventType.StatisticChanged)
{
    private int lastDay;

    private bool isWaiting => profile.streakData.GetNotCollectedItems(GiftOccasions.Welcome).Length > 0
        && profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories) > 0;

    protected override void Refresh()
    {
        if (!isWaiting || lastDay == profile.activeDays) return;
        lastDay = profile.activeDays;
        PopupQueue.Add(PopupQueue.Urgency.Reward, () => // the window must open by itself, because these gifts can't be taken anywhere else
        {
            if (isWaiting) WindowSystem.Show<WelcomePopupScreen>();
        });
    }
}
