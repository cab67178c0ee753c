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

/// <summary>
/// The quests of the day and of the season, and the gifts of the day beside them. What the server says of them stands in the profile.
/// </summary>
public static class QuestsManager
{
    private static LocalProfile profile => SocialUtils.player;

    /// <summary>The number of matches after which the first quests come.</summary>
    public static int matchesToOpen => profile.features.GetMatchesLeft(FeaturesManager.GetInfo(FeatureId.Quests)!);

    public static QuestsService GetService() => profile.quests;

    public static QuestTO[] GetQuests() => GetService().quests;

    public static DailyTO GetDaily() => GetService().daily;

    /// <summary>Lists the quests of one kind, by their places.</summary>
    public static QuestTO[] GetSeasonQuestsBySlots(QuestSlot slot)
        => [.. GetQuests().Where(quest => quest.slot == slot).OrderBy(quest => quest.placeIndex)];

    /// <summary>The record of a quest; null for one that only a newer game knows.</summary>
    public static QuestInfo? GetInfo(int clientId) => DatabaseManager.GetFilteredFirst<QuestInfo>(info => info.clientId == clientId);

    /// <param name="callback">Hears whether the server has answered.</param>
    public static void RequestData(Action<bool>? callback = null) => NetworkManager.GetQuestsData(answer =>
    {
        if (answer.data is { } data) profile.SetQuests(data, answer.i);
        callback?.Invoke(answer.data != null);
    });

    /// <param name="source">The part from which the reward flies.</param>
    public static void TakeQuest(WindowComponent? source, int id) => Take(source, answer => NetworkManager.TakeQuest(id, answer));

    /// <summary>Takes the next of the day's gifts.</summary>
    /// <param name="isTwice">Whether the player takes it twice, which a few of them allow.</param>
    public static void TakeDaily(WindowComponent? source, bool isTwice) => Take(source, answer => NetworkManager.TakeDaily(isTwice, answer));

    public static bool CanDoubleGift() => Array.Exists(profile.availablePlacement, use => use is { name: "daily", countRemaining: > 0 });

    /// <summary>Replaces a quest that the player doesn't like. What was done for it is lost.</summary>
    /// <param name="callback">Hears whether another quest has come.</param>
    public static void RequestReplaceQuest(CostButtonComponent button, int id, Action<bool> callback)
        => new Purchase<QuestTO>(button) { request = answer => NetworkManager.ReplaceQuest(id, answer) }.Start(callback);

    /// <summary>Buys new quests for today, for somebody who has done all.</summary>
    public static void RerollAllQuests(CostButtonComponent button)
        => new Purchase<QuestsResponseTO>(button) { request = NetworkManager.RerollAllQuests }.Start();

    private static void Take(WindowComponent? source, Action<Action<ResponseData<DropItemResponseListTO>>> request)
        => new Claim<DropItemResponseListTO>(source) { request = request, drops = answer => answer.drops }.Start();
}

/// <summary>
/// The record of what a quest asks for. Its description has a place for how much of it, and for the hero, the skill and the slot that a quest can
/// name. Achievements and the tasks of the day and the week ask for the same.
/// </summary>
public sealed class QuestInfo : DatabaseServerItemInfo<QuestInfo>
{
    /// <summary>How it gets done. It has the same places as the description.</summary>
    public LocalizationKey way;
}
