using System.Collections;
using Stage.Windows;
using VL2.Accounts;
using VL2.Managers;
using VL2.Menu;
using VL2.Profiles;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Rewards;

/// <summary>
/// Offers the gifts of the first days of play, once on each of them. Whoever is here for the first time shall fight before anything else, so
/// they begin after the first victory.
/// </summary>
public sealed class WelcomeManager : BaseManager<WelcomeManager>
{
    /// <summary>By this the server knows them.</summary>
    public const string Name = "welcome_streak";

    private int lastDay;

    private readonly LocalProfile profile = SocialUtils.player;

    private bool isWaiting => profile.streakData.GetNotCollectedItems(Name).Length > 0
        && profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Victories) > 0;

    /// <summary>It runs again when the server has been away.</summary>
    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        profile.RemoveCallback(StatisticChanged, Offer);
        profile.AddCallback(StatisticChanged, Offer);
        Offer(profile);
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy()
    {
        profile.RemoveCallback(StatisticChanged, Offer);
        base.OnDestroy();
    }

    private void Offer(UserProfile player)
    {
        if (!isWaiting || lastDay == profile.activeDays) return;
        lastDay = profile.activeDays;
        PopupQueue.Add(PopupQueue.Urgency.Invitation, () =>
        {
            if (isWaiting) WindowSystem.Show<WelcomePopupScreen>();
        });
    }
}
