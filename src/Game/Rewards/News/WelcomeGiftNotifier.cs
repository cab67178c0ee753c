using Stage.Windows;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>
/// Offers the gifts for the first days of play on servers that never open the market, where these gifts wait otherwise. It does so only after the
/// first victory, because new players should start with a battle.
/// </summary>
public sealed class WelcomeGiftNotifier()
    : ProfileObserver<WelcomeGiftNotifier>(CallbackEventType.StatisticChanged, CallbackEventType.FeaturesChanged)
{
    private int lastDay;

    private bool isWaiting => profile.streakData.GetNotCollectedItems(GiftOccasions.Welcome).Length > 0
        && !profile.features.IsOpen(FeatureId.Shop) && (!profile.IsToCome(FeatureId.Shop) || profile.NeverOpens(FeatureId.Shop))
        && profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories) > 0;

    protected override void Refresh()
    {
        if (!isWaiting || lastDay == profile.activeDays) return;
        lastDay = profile.activeDays;
        PopupQueue.Add(PopupQueue.Urgency.Reward, () =>
        {
            if (isWaiting) WindowSystem.Show<WelcomePopupScreen>();
        });
    }
}
