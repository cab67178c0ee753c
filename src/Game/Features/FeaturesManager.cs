using Stage.Windows;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Features;

/// <summary>
/// Knows which features the player has unlocked, and introduces new ones. With a new feature comes everything that the player could have taken there
/// before.
/// </summary>
public sealed class FeaturesManager()
    : ProfileObserver<FeaturesManager>(CallbackEventType.FeaturesChanged, CallbackEventType.BinDataChanged, CallbackEventType.FreeUsesChanged)
{
    private readonly HashSet<int> waiting = [];

    /// <summary>
    /// The features whose gifts were offered since the start of the game. If the player hasn't taken them, the next start offers them again.
    /// </summary>
    private readonly HashSet<int> offered = [];

    /// <inheritdoc cref="FeatureInfo.Get"/>
    public static FeatureInfo? GetInfo(FeatureId id) => FeatureInfo.Get(id);

    public static bool IsAvailable(FeatureId id) => SocialUtils.player.features.IsOpen(id);

    /// <summary>Opens a feature, or shows beside the pressed component when it will be unlocked.</summary>
    public static void Open(FeatureId id, WindowObject pressed)
    {
        if (GetInfo(id) is { } feature && SocialUtils.player.features.GetMatchesLeft(feature) > 0) ExplainLocked(feature, pressed);
        else HomeScreen.current?.Open(id);
    }

    /// <summary>Shows a window that says when a feature will be unlocked.</summary>
    public static void ShowLockedInfo(FeatureInfo feature) => WindowSystem.Show<InfoPopupScreen>(popup
        => popup.OnParametersPass(feature.lockedPopupInfo!, SocialUtils.player.features.GetMatchesLeft(feature)));

    /// <summary>Shows a short tip beside the pressed component that says when a feature will be unlocked.</summary>
    public static void ExplainLocked(FeatureInfo feature, WindowObject pressed)
        => Tips.Explain(pressed, feature.lockedPopupInfo!.text, SocialUtils.player.features.GetMatchesLeft(feature));

    /// <summary>
    /// Introduces a new feature, and opens it if the player wants to see it now. A feature without a description is opened at once. If a gift comes
    /// with the feature, the window gives it instead, so that one press is enough.
    /// </summary>
    public static void ShowUnlockedDescriptionInfo(FeatureInfo feature)
    {
        var id = (FeatureId)feature.clientId;
        var gifts = GetGifts(feature);
        if (feature.unlockedPopupInfo is { } news) WindowSystem.Show<NewFeatureScreen>(Pass, _ => Lead());
        else Lead();

        void Pass(NewFeatureScreen screen)
        {
            screen.OnParametersPass(news);
            screen.gifts = gifts;
            screen.onLater = PointOut;
        }

        void Lead()
        {
            if (gifts.Length > 0) PlacementsManager.TakeListed(GetPlacement(feature), _ => PointOut());
            else HomeScreen.current?.Open(id);
        }

        void PointOut() => (WindowSystem.Current as HomeScreen)?.PointOut(id); // shows the player where to find the feature later
    }

    /// <summary>Whether a feature was unlocked, and the player has neither seen its introduction nor used it yet.</summary>
    public static bool IsNew(FeatureInfo feature) => SocialUtils.player.binDataRaw.Get(GetKey(feature.clientId)) != 0;

    /// <inheritdoc cref="IsNew(FeatureInfo)"/>
    public static bool IsNew(FeatureId id) => GetInfo(id) is { } feature && IsNew(feature);

    /// <summary>Whether a feature is unlocked and no longer new.</summary>
    public static bool IsKnown(FeatureId id) => IsAvailable(id) && !IsNew(id);

    /// <summary>Marks a feature as no longer new, because the player has found it.</summary>
    public static void MarkAsKnown(FeatureId id)
    {
        if (IsNew(id)) SocialUtils.player.binDataRaw.Set(GetKey((int)id), 0);
    }

    /// <summary>
    /// Marks newly unlocked features as new, and queues their introductions. The marks are saved, so an introduction that the player hasn't seen yet
    /// is queued again after the next start.
    /// </summary>
    protected override void Refresh()
    {
        for (var id = profile.features.GetFirstNewFeatures(); id >= 0; id = profile.features.GetFirstNewFeatures())
            if (GetInfo((FeatureId)id) is { enabled: true, consumable: false }) profile.binDataRaw.Set(GetKey(id), 1);
        foreach (var feature in DatabaseManager.GetFiltered<FeatureInfo>(IsNews).OrderBy(feature => feature.clientId)) // quests first, the forge last
            if (waiting.Add(feature.clientId)) PopupQueue.Add(PopupQueue.Urgency.News, () => Announce(feature));
    }

    private static string GetKey(int feature) => $"Features.Untold.{feature}";

    private static string GetPlacement(FeatureInfo feature) => $"{GiftOccasions.Feature}{feature.clientId}";

    /// <summary>What the server has kept for the player until the feature was unlocked.</summary>
    private static CargoTO[] GetGifts(FeatureInfo feature) => PlacementsManager.FindAll(GetPlacement(feature));

    /// <summary>
    /// Whether a window has to introduce the feature. Features with a sign on their button need none, unless a gift comes with them. Some features
    /// close again together with the player's server, and wait with their introduction until they open the next time.
    /// </summary>
    private bool IsNews(FeatureInfo feature) => (IsNew(feature) && !feature.hasSign && profile.features.IsOpen(feature))
        || (GetGifts(feature).Length > 0 && !offered.Contains(feature.clientId));

    private void Announce(FeatureInfo feature)
    {
        waiting.Remove(feature.clientId);
        if (!IsNews(feature)) return;
        if (GetGifts(feature).Length > 0) offered.Add(feature.clientId);
        if (!feature.hasSign) profile.binDataRaw.Set(GetKey(feature.clientId), 0);
        ShowUnlockedDescriptionInfo(feature);
    }
}
