using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using static VL2.ServerApi.MetaQuestsTO;

namespace VL2.Quests;

/// <summary>
/// Manages the weekly quests, the achievements, and the reward roads of the daily and weekly quests. The data is stored in the profile.
/// </summary>
public static class MetaQuestsManager
{
    private static LocalProfile profile => SocialUtils.player;

    public static ProfileMetaQuests GetData() => profile.metaQuests;

    /// <param name="callback">Called with whether the quests have been loaded.</param>
    public static void RequestData(Action<bool>? callback = null) => NetworkManager.GetMetaQuestData(response =>
    {
        if (response.data is { } data) profile.SetMetaQuests(data, response.i);
        callback?.Invoke(response.data != null);
    }, MetaQuestsRequestMask.Full);

    /// <param name="source">The component from which the reward flies.</param>
    public static void TakeQuest(WindowComponent? source, MetaQuestTO quest) => new Claim<DropItemResponseListTO>(source)
    {
        request = callback => NetworkManager.GetMetaQuestClaimReward((int)quest.id, quest.type, callback),
        drops = data => data.drops,
    }.Start();

    /// <summary>Returns the steps of the reward road of the day or the week.</summary>
    public static RoadComponent.Step[] GetRoad(MetaQuestType type)
        => [.. GetData().GetRoad(type).Select((step, index)
            => new RoadComponent.Step(step.tokens,
                new RoadComponent.Reward(step.things, step.claimed, source => TakeStep(source, type, index))))];

    private static void TakeStep(WindowComponent? source, MetaQuestType type, int step) => new Claim<DropItemResponseListTO>(source)
    {
        request = callback => NetworkManager.GetMetaQuestsTrophyRoadData(step, type, callback),
        drops = data => data.drops,
    }.Start();
}
