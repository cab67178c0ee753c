using Server.Economy;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace Server.People;

/// <summary>The wheel of an event, with the quests whose tokens turn it.</summary>
internal sealed class WheelPart() : EventPart<Wheel>(rules => rules.wheel)
{
    private Quests goals => context.economy.quests;

    /// <summary>The quests whose tokens turn the wheel. After the event, only those whose reward can still be taken.</summary>
    private IEnumerable<Quest> quests => seen.quests.Where(quest => isRunning || IsReady(quest));

    /// <summary>Whether the event is running. The two days after its end don't count.</summary>
    private bool isRunning => phase == ChallengePhase.Active;

    public override void Show(ChallengeItemTO record)
    {
        record.wheel = new() { rewards = [.. rules.fields.Select(Show)], price = ShowPrices() };
        record.quests = [.. quests.Select(Show)];
        record.questType = rules.questType;
        record.questGroups = [.. rules.groups.Select(group => group.questType)];
    }

    /// <summary>
    /// Whether this wheel belongs to the event with this number, and has the quest. Two runs of an event can be visible at the same time, each with a
    /// wheel and quests of its own.
    /// </summary>
    public bool Asks(long number, long quest) => occurrence.rules.number == number && quests.Any(own => own.id == quest);

    public DropItemResponseTO TakeQuest(long id)
    {
        var quest = quests.First(quest => quest.id == id);
        var drop = new QuestRewards(context).Take(quest, [new ActivityTokens { count = rules.FindGroup(quest).tokens }]);
        new QuestGiver(context).Open();
        return drop;
    }

    public RouletteDropItemResponseListTO Spin(int times, SpinPriceType price)
    {
        var spin = Array.Find(rules.spins, spin => spin.spins == times)
            ?? throw new RefusedException(ErrorCode.NOT_FOUND, "The wheel can't be spun this many times at once");
        context.Pay(price switch
        {
            SpinPriceType.DEFAULT => [new ActivityTokens { count = spin.tokens }],
            SpinPriceType.ALTERNATIVE when GetGems(spin) is > 0 and var gems => [new Gems { count = gems }],
            _ => throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The wheel can only be spun with tokens"),
        });
        return Give(times);
    }

    /// <summary>Spins the wheel for free, once a day.</summary>
    public RouletteDropItemResponseListTO SpinForFree()
    {
        if (!isRunning) throw new RefusedException(ErrorCode.NOT_AVAILABLE, "The event is over");
        context.person.today.Use(context.economy.freeUses.Find(FreeUse.Wheel));
        return Give(1);
    }

    /// <summary>Keeps matches that begin after the event from counting for its quests.</summary>
    public override void OnLateMatch()
    {
        foreach (var quest in seen.quests) quest.end ??= quest.Count(goals, context.person);
    }

    /// <summary>
    /// Turns the player's tokens for the wheel into gold, including those from finished quests whose reward wasn't taken. If another open event has a
    /// wheel, the tokens are kept for that wheel.
    /// </summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd)
    {
        var earned = seen.quests.Where(IsReady).Sum(quest => rules.FindGroup(quest).tokens);
        if (context.FindParts<WheelPart>().FirstOrDefault(other => other.phase != ChallengePhase.Soon) is { } other)
        {
            context.person.GetProgress(other.occurrence);
            grant.Add(new ActivityTokens { count = earned });
            return;
        }
        var left = context.person.balance.GetValueOrDefault(Currency.LiveActivityToken);
        context.Pay([new ActivityTokens { count = left }]);
        left += earned;
        grant.AddGoldFor(new ActivityTokens { count = left });
        eventEnd.tokens += left;
    }

    private RouletteDropItemResponseListTO Give(int times)
    {
        Wheel.WheelField[] won = [.. Enumerable.Range(0, times).Select(_ => rules.Draw(context.chance))];
        return new()
        {
            cargoes = [.. won.Select(Show)], // before Grant: afterwards some might be shown as gold
            drops = [.. won.Select(Grant)],
            price = ShowPrices(),
        };
    }

    private RouletteDropItemResponseTO Grant(Wheel.WheelField field)
        => new() { rewardGroupId = GetId(field), dropItemResponseTO = context.Grant(field.reward) };

    private bool IsReady(Quest quest) => !quest.taken && quest.IsDone(goals, context.person);

    private QuestItemTO Show(Quest quest) => new()
    {
        id = quest.id,
        clientId = quest.goal + 1,
        progress = quest.GetProgress(goals, context.person),
        maxProgress = quest.GetNeeded(goals),
        rewarded = quest.taken,
        rewards = [new ActivityTokens { count = rules.FindGroup(quest).tokens }.Show()],
        group = Array.IndexOf(rules.groups, rules.FindGroup(quest)),
    };

    private RouletteRewardTO Show(Wheel.WheelField field)
        => new() { chance = field.percent / 100f, cargo = Cargoes.Of(context, field.reward)[0], rewardGroupId = GetId(field) };

    private RollCostTO[] ShowPrices() => [.. rules.spins.Select(spin => new RollCostTO
    {
        count = spin.spins,
        costTO = new() { currency = new(Currency.LiveActivityToken, spin.tokens) },
        alternativeCostTO = GetGems(spin) is > 0 and var gems ? new() { currency = new(Currency.Gems, gems) } : null,
    })];

    private int GetGems(Wheel.Spin spin) => isRunning ? spin.gems : 0;

    private string GetId(Wheel.WheelField field) => $"{Array.IndexOf(rules.fields, field)}";
}
