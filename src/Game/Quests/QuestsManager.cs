using Stage.Windows;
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

    /// <summary>After how many more matches the first quests come.</summary>
    public static int matchesToOpen => profile.features.GetMatchesLeft(FeaturesManager.GetInfo(FeatureId.Quests)!);

    public static QuestsService GetService() => profile.quests;

    public static QuestTO[] GetQuests() => GetService().quests;

    public static DailyTO GetDaily() => GetService().daily;

    /// <summary>Those of one kind, by their places.</summary>
    public static QuestTO[] GetSeasonQuestsBySlots(QuestSlot slot)
        => [.. GetQuests().Where(quest => quest.slot == slot).OrderBy(quest => quest.placeIndex)];

    /// <summary>None for a quest that only a newer game knows.</summary>
    public static QuestInfo? GetInfo(int clientId) => DatabaseManager.GetFilteredFirst<QuestInfo>(info => info.clientId == clientId);

    /// <param name="callback">Hears whether the server has answered.</param>
    public static void RequestData(Action<bool>? callback = null) => NetworkManager.GetQuestsData(answer =>
    {
        if (answer.data is { } data) profile.SetQuests(data, answer.i);
        callback?.Invoke(answer.data != null);
    });

    /// <param name="source">Where the reward flies from.</param>
    public static void TakeQuest(WindowComponent? source, int id) => Take(source, answer => NetworkManager.TakeQuest(id, answer));

    /// <summary>The next of the day's gifts.</summary>
    /// <param name="isTwice">A few of them can be had twice.</param>
    public static void TakeDaily(WindowComponent? source, bool isTwice) => Take(source, answer => NetworkManager.TakeDaily(isTwice, answer));

    public static bool CanDoubleGift() => Array.Exists(profile.availablePlacement, use => use is { name: "daily", countRemaining: > 0 });

    /// <summary>Another quest instead of one that the player doesn't like. What was done for it is lost.</summary>
    /// <param name="callback">Hears whether it has come.</param>
    public static void RequestReplaceQuest(CostButtonComponent button, int id, Action<bool> callback)
        => new Purchase<QuestTO>(button) { request = answer => NetworkManager.ReplaceQuest(id, answer) }.Start(callback);

    /// <summary>New quests today for somebody who has done all.</summary>
    public static void RerollAllQuests(CostButtonComponent button)
        => new Purchase<QuestsResponseTO>(button) { request = NetworkManager.RerollAllQuests }.Start();

    private static void Take(WindowComponent? source, Action<Action<ResponseData<DropItemResponseListTO>>> request)
        => new Claim<DropItemResponseListTO>(source) { request = request, drops = answer => answer.drops }.Start();
}
