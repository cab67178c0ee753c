/*
 * Adds tokens to one of the two task sets in the player's quest log and reports them in the
 * answer. The base class does the giving, and its subclasses only choose the gift type and the
 * set.
 */
using VL2.ServerApi;

namespace Server.People;

/// <summary>Tokens that advance the player on the reward road of the day or the week.</summary>
public abstract class TaskTokens(GiftType type) : Belonging
{
    public override CargoTO Show(int hero = 0) => GiftKinds.Make(type, 0, count);

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        GetTasks(grant.context.person.quests).tokens += count;
        grant.AddToAnswer(Show());
    }

    /// <summary>
    /// Must return the set held by the log itself, since Give raises its tokens in place.
    /// </summary>
    private protected abstract TaskSet GetTasks(QuestLog quests);
}

public sealed class DailyTokens() : TaskTokens(GiftType.MetaQuestDailyTokens)
{
    private protected override TaskSet GetTasks(QuestLog quests) => quests.dailyTasks;
}

public sealed class WeeklyTokens() : TaskTokens(GiftType.MetaQuestWeeklyTokens)
{
    private protected override TaskSet GetTasks(QuestLog quests) => quests.weeklyTasks;
}
