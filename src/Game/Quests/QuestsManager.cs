using KX.Content;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Features;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Manages the quests of the day and the season, and the daily gifts. The data is stored in the profile.</summary>
public static class QuestsManager
{
    private static LocalProfile profile => SocialUtils.player;

    /// <summary>The number of matches until the first quests are unlocked.</summary>
    public static int matchesToOpen => profile.features.GetMatchesLeft(FeaturesManager.GetInfo(FeatureId.Quests)!);

    public static ProfileQuests GetService() => profile.quests;

    public static QuestTO[] GetQuests() => GetService().quests;

    public static DailyTO GetDaily() => GetService().daily;

    /// <summary>The quests of one slot, such as the daily ones, sorted by their position.</summary>
    public static QuestTO[] GetSeasonQuestsBySlots(QuestSlot slot)
        => [.. GetQuests().Where(quest => quest.slot == slot).OrderBy(quest => quest.placeIndex)];

    /// <summary>The record of a quest; null if this version of the game doesn't know it.</summary>
    public static QuestInfo? GetInfo(int clientId) => DatabaseManager.GetFilteredFirst<QuestInfo>(info => info.clientId == clientId);

    /// <param name="callback">Receives whether the quests have been loaded.</param>
    public static void RequestData(Action<bool>? callback = null) => NetworkManager.GetQuestsData(response =>
    {
        if (response.data is { } data) profile.SetQuests(data, response.i);
        callback?.Invoke(response.data != null);
    });

    /// <param name="source">The component from which the reward flies.</param>
    public static void TakeQuest(WindowComponent? source, int id) => Take(source, callback => NetworkManager.TakeQuest(id, callback));

    /// <summary>Takes the next daily gift.</summary>
    /// <param name="isTwice">Whether the gift is doubled, which is possible a limited number of times a day.</param>
    public static void TakeDaily(WindowComponent? source, bool isTwice) => Take(source, callback => NetworkManager.TakeDaily(isTwice, callback));

    /// <summary>Whether the player can double a daily gift. Players who don't know the market yet aren't asked.</summary>
    public static bool CanDoubleGift()
        => profile.knowsMarket && Array.Exists(profile.availablePlacement, use => use is { name: "daily", countRemaining: > 0 });

    /// <summary>Replaces a quest. Its progress is lost.</summary>
    /// <param name="callback">Receives whether the quest has been replaced.</param>
    public static void RequestReplaceQuest(CostButtonComponent button, int id, Action<bool> callback)
        => new Purchase<QuestTO>(button) { request = answer => NetworkManager.ReplaceQuest(id, answer) }.Start(callback);

    /// <summary>Buys new daily quests in place of the current ones, except finished ones whose reward wasn't taken yet.</summary>
    public static void RerollAllQuests(CostButtonComponent button)
        => new Purchase<QuestsResponseTO>(button) { request = NetworkManager.RerollAllQuests }.Start();

    private static void Take(WindowComponent? source, Action<Action<ResponseData<DropItemResponseListTO>>> request)
        => new Claim<DropItemResponseListTO>(source) { request = request, drops = answer => answer.drops }.Start();
}

/// <summary>
/// The record of a task for quests and achievements. The first placeholder in its description is for the progress. The others are for the names of
/// the hero, the skill and the skill slot, if the quest specifies them.
/// </summary>
public sealed class QuestInfo : DatabaseServerItemInfo<QuestInfo>
{
    /// <summary>Explains how to complete the task, with the same placeholders as the description.</summary>
    public LocalizationKey way;
}
