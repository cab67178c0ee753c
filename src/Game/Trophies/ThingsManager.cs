using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Trophies;

/// <summary>Presents new trophies. If there are several, they are presented together.</summary>
public sealed class ThingsManager() : PopupManager<ThingsManager>(PopupQueue.Urgency.Reward, CallbackEventType.ThingChanged)
{
    /// <summary>
    /// The most trophies that are presented one by one. After an update of the game, there can be many at once, which are summarised instead.
    /// </summary>
    private const int MostMoments = 3;

    protected override bool hasNews => profile.things.FindNew(profile.binDataRaw).Any();

    /// <summary>Shows the new trophies, except those from a chest, which were already revealed there.</summary>
    protected override void ShowNews()
    {
        ThingInfo[] news = [.. profile.things.FindNew(profile.binDataRaw)];
        if (news.Length > MostMoments)
            ChestsManager.OpenChestCustom([new() { slots = [.. news.Select(thing => CraftManager.MakeCargo(GiftType.Trophy, thing.clientId, 1))] }]);
        else WindowSystem.Show<NewThingPopupScreen>(screen => screen.OnParametersPass(news));
    }
}
