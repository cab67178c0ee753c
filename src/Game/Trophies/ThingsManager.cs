using Stage.Windows;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;

namespace VL2.Trophies;

/// <summary>
/// Presents new trophies, but not in a new player's first battles. Many at once are revealed like the contents of a chest, with a summary at the end.
/// </summary>
public sealed class ThingsManager()
    : PopupManager<ThingsManager>(PopupQueue.Urgency.Reward, CallbackEventType.ThingChanged, CallbackEventType.FeaturesChanged)
{
    /// <summary>
    /// The maximum number of trophies that are presented without a summary. After an update of the game, a player can win more at once.
    /// </summary>
    private const int MaxMoments = 3;

    protected override bool hasNews => !profile.isBeginner && profile.things.FindNew(profile.binDataRaw).Any();

    /// <summary>
    /// Shows the new trophies. Trophies from a chest aren't among them, because they were already revealed when the chest was opened.
    /// </summary>
    protected override void ShowNews()
    {
        ThingInfo[] news = [.. profile.things.FindNew(profile.binDataRaw)];
        if (news.Length > MaxMoments)
            ChestsManager.OpenChestCustom([new() { slots = [.. news.Select(thing => CraftManager.MakeCargo(GiftType.Trophy, thing.clientId, 1))] }]);
        else WindowSystem.Show<NewThingPopupScreen>(screen => screen.OnParametersPass(news));
    }
}
