using VL2.Profiles;
using VL2.UI;

namespace VL2.Quests;

/// <summary>Counts all available rewards and gifts on the page of quests.</summary>
public sealed class QuestsTabCounter : ITabCounter
{
    public int Count => QuestsManager.GetService().GetNotTakenGiftsCount() + MetaQuestsManager.GetData().GetReadyCount()
        + SocialUtils.player.challenges.readyQuests
        + (QuestsManager.matchesToOpen == 0 ? QuestsManager.GetService().GetNotTakenQuestsCount() : 0);

    /// <summary>Does nothing, because rewards are counted until they are taken.</summary>
    public void Reset() { }
}
