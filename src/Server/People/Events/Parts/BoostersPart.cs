using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.BattleDropTO;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>
/// The boosters that a player has in an event. Each battle of the event uses up the boosters that the player takes into it, except for new ones and
/// the booster of the day.
/// </summary>
internal sealed class BoostersPart() : EventPart<EventBoosters>(rules => rules.boosters)
{
    public int ofToday => table.GetOfTheDay(context.person.today.number);

    /// <summary>The boosters that battles don't use up yet, and until when, in milliseconds since 1970.</summary>
    public IEnumerable<KeyValuePair<int, long>> fresh
        => seen.freshBoosters.Where(card => card.Value > context.now && seen.boosters.ContainsKey(card.Key));

    /// <summary>How many more boosters the player can have.</summary>
    public int room => table.cards.Sum(card => int.Max(0, table.most - seen.boosters.GetValueOrDefault(card)));

    private Boosters table => context.economy.boosters;

    /// <returns>The boosters of a running event; null if no running event has any.</returns>
    public static BoostersPart? Find(CallContext context)
        => context.FindParts<BoostersPart>().FirstOrDefault(part => part.phase == ChallengePhase.Active);

    /// <returns>The boosters of a running event, or else of the next event that is already shown; null if there are none.</returns>
    public static BoostersPart? FindNext(CallContext context)
        => Find(context) ?? context.FindParts<BoostersPart>().FirstOrDefault(part => part.phase == ChallengePhase.Soon);

    public override void Show(ChallengeItemTO record)
        => record.boosters = new() { points = rules.points, slots = rules.slots, level = table.level, price = table.price?.Show() };

    public override void Show(ChallengesTO.ChallengeTO record)
        => record.boosters = [.. seen.boosters.Select(card => new VL2.ServerApi.Gifts.Card { skillId = card.Key, count = card.Value })];

    /// <summary>Gives the boosters that the player earns with new event points.</summary>
    /// <param name="points">The new points, not yet added to the player's progress.</param>
    public void BakeFor(int points, RewardGrant grant)
    {
        var before = seen.passPoints;
        Bake((before + points) / rules.points - before / rules.points, grant);
    }

    /// <summary>Gives random boosters. Kinds of which the player already has the maximum are left out.</summary>
    public void Bake(int count, RewardGrant grant)
    {
        for (; count > 0; count--)
        {
            var free = Array.FindAll(table.cards, card => seen.boosters.GetValueOrDefault(card) < table.most);
            if (free.Length == 0) return;
            var card = free[context.chance.Next(free.Length)];
            Add(card);
            grant.AddToAnswer(GiftType.Booster, card);
        }
    }

    /// <summary>Sells a booster that the player doesn't have.</summary>
    public void Buy(long number)
    {
        if (table.price is not { } price)
            throw new RefusedException(ErrorCode.NOT_AVAILABLE, "Boosters aren't for sale: players get them in matches");
        var card = Array.Find(table.cards, card => card == number);
        if (card == 0) throw new RefusedException(ErrorCode.NOT_FOUND, "This card isn't a booster");
        if (card == ofToday || seen.boosters.ContainsKey(card))
            throw new RefusedException(ErrorCode.ALREADY_HAVE, "The player still has this booster");
        context.Pay(price);
        Add(card);
    }

    /// <summary>Returns the requested boosters that the player can use, each once, up to the number of slots.</summary>
    public Matching.SkillChoice[] Choose(int[] requested)
        => [.. requested.Distinct().Where(card => card == ofToday || seen.boosters.ContainsKey(card)).Take(rules.slots)
            .Select(card => new Matching.SkillChoice(card, table.level))];

    /// <summary>Uses up the boosters of a battle, except for new ones and the booster of the day.</summary>
    public void Use(Matching.SkillChoice[] boosters)
    {
        int[] kept = [ofToday, .. fresh.Select(card => card.Key)];
        progress.usedBoosters = [.. boosters.Select(booster => booster.clientId).Except(kept).Where(seen.boosters.ContainsKey)];
        foreach (var card in progress.usedBoosters)
            if (--progress.boosters[card] <= 0) progress.boosters.Remove(card);
    }

    /// <summary>
    /// Called when the battle is over. After a defeat, the player gets back a random one of the boosters that the battle has used up.
    /// </summary>
    /// <returns>Null if the player gets nothing back.</returns>
    public BoostersBurnTO? Refund(long match, HistoryItem.Player ownResult)
    {
        var cards = (ownResult.boosters ?? []).Select(booster => booster.clientId).ToArray();
        var used = Array.FindAll(cards, seen.usedBoosters.Contains);
        if (seen.usedBoosters.Length > 0) progress.usedBoosters = [];
        if (seen.lostBoosters != null) progress.lostBoosters = null;
        if (ownResult.win || used.Length == 0) return null;
        progress.lostBoosters = new() { match = match, cards = cards, burnt = used };
        return RefundAnother(match);
    }

    /// <summary>Gives back a random booster that a lost battle has used up. The battle must be the player's last one in the event.</summary>
    /// <returns>Null if the battle has no booster to give back.</returns>
    public BoostersBurnTO? RefundAnother(long match)
    {
        if (seen.lostBoosters is not { burnt: { Length: > 0 } burnt } lost || lost.match != match) return null;
        var returned = burnt[context.chance.Next(burnt.Length)];
        progress.boosters[returned] = seen.boosters.GetValueOrDefault(returned) + 1;
        return lost.Refund(returned);
    }

    /// <summary>Boosters that are left become gold.</summary>
    public override void End(RewardGrant grant, DropItemResponseTO.EventEndTO eventEnd)
        => grant.Add(new Gold { count = table.gold * seen.boosters.Values.Sum() });

    private void Add(int card)
    {
        if (!seen.boosters.ContainsKey(card)) progress.freshBoosters[card] = context.now + table.freshHours * Calendar.Hour;
        progress.boosters[card] = seen.boosters.GetValueOrDefault(card) + 1;
    }
}
