using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Somebody at the wheel of an event.</summary>
internal sealed class WheelVisit(Turn turn, EventDays days)
{
    private readonly Wheel wheel = days.rules.wheel!;
    private readonly Quests rules = turn.economy.quests;

    /// <summary>As long as it goes on all of them, and afterwards only those whose reward waits.</summary>
    public IEnumerable<Quest> quests => turn.person.ReadProgress(days).quests.Where(quest => isGoingOn || IsReady(quest));

    /// <summary>Those who come later can still spend their tokens for two days, but earn no more.</summary>
    private bool isGoingOn => days.GetPhase(turn.person.today.number) == ChallengePhase.Active;

    public DropItemResponseTO TakeQuest(long id)
    {
        var quest = quests.FirstOrDefault(quest => quest.id == id) ?? throw new Refusal(ErrorCode.NOT_FOUND, "Nobody asks for this");
        var drop = new QuestRewards(turn).Take(quest, [new ActivityTokens { count = wheel.tokens }]);
        new QuestGiver(turn).Open();
        return drop;
    }

    public Wheel.Field[] Spin(int times)
    {
        var spin = Array.Find(wheel.spins, spin => spin.spins == times) ?? throw new Refusal(ErrorCode.NOT_FOUND, "The wheel can't be turned so often at once");
        turn.Pay([new ActivityTokens { count = spin.tokens }]);
        return Draw(times);
    }

    /// <summary>Once a day.</summary>
    public Wheel.Field[] SpinForFree()
    {
        if (!isGoingOn) throw new Refusal(ErrorCode.NOT_AVAILABLE, "It is over");
        turn.person.today.Use(turn.economy.freeUses.Find(FreeUse.Wheel));
        return Draw(1);
    }

    /// <summary>When it is gone, tokens become gold: also those that somebody has earned and not taken.</summary>
    /// <returns>How many.</returns>
    public int End(Loot loot)
    {
        var left = turn.person.balance.GetValueOrDefault(Currency.LiveActivityToken);
        turn.Pay([new ActivityTokens { count = left }]);
        left += wheel.tokens * turn.person.ReadProgress(days).quests.Count(IsReady);
        loot.AddGoldFor(new ActivityTokens { count = left });
        return left;
    }

    private Wheel.Field[] Draw(int times) => [.. Enumerable.Range(0, times).Select(_ => wheel.Draw(turn.chance))];

    private bool IsReady(Quest quest) => !quest.taken && quest.IsDone(rules, turn.person);
}
