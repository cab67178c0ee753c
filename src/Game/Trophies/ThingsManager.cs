using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Trophies;

/// <summary>Hands new trophies over. Several that wait are handed over together.</summary>
public sealed class ThingsManager() : FollowingManager<ThingsManager>(CallbackEventType.ThingChanged)
{
    /// <summary>
    /// The most new trophies that have a moment each. Whoever has played for long can win a dozen at once by a new version of the game, and skips
    /// all but the sum.
    /// </summary>
    private const int MostMoments = 3;

    private bool isWaiting;

    protected override void Refresh()
    {
        if (isWaiting || !profile.things.FindNew(profile.binDataRaw).Any()) return;
        isWaiting = true;
        PopupQueue.Add(PopupQueue.Urgency.Reward, Show);
    }

    /// <summary>Shows the new trophies, except for those that came out of a chest meanwhile and were seen there.</summary>
    private void Show()
    {
        isWaiting = false;
        ThingInfo[] news = [.. profile.things.FindNew(profile.binDataRaw)];
        if (news.Length > MostMoments)
            ChestsManager.OpenChestCustom([new() { slots = [.. news.Select(thing => CraftManager.MakeCargo(GiftType.Trophy, thing.clientId, 1))] }]);
        else if (news.Length > 0) WindowSystem.Show<NewThingPopupScreen>(screen => screen.OnParametersPass(news));
    }
}
