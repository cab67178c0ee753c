using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Trophies;

/// <summary>Hands new trophies over. Several that wait are handed over together.</summary>
public sealed class ThingsManager() : PopupManager<ThingsManager>(PopupQueue.Urgency.Reward, CallbackEventType.ThingChanged)
{
    /// <summary>
    /// The most new trophies that have a moment each. Whoever has played for long can win a dozen at once by a new version of the game, and skips
    /// all but the sum.
    /// </summary>
    private const int MostMoments = 3;

    protected override bool hasNews => profile.things.FindNew(profile.binDataRaw).Any();

    /// <summary>Shows the new trophies, except for those that came out of a chest meanwhile and were seen there.</summary>
    protected override void ShowNews()
    {
        ThingInfo[] news = [.. profile.things.FindNew(profile.binDataRaw)];
        if (news.Length > MostMoments)
            ChestsManager.OpenChestCustom([new() { slots = [.. news.Select(thing => CraftManager.MakeCargo(GiftType.Trophy, thing.clientId, 1))] }]);
        else WindowSystem.Show<NewThingPopupScreen>(screen => screen.OnParametersPass(news));
    }
}
