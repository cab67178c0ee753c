using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.BattleDropTO;
using static VL2.ServerApi.ChallengesResponseTO;
using static VL2.ServerApi.HistoryListTO;

namespace Server.People;

/// <summary>
/// The boosters that somebody has in an event. Its points and <see cref="BoosterCards"/> bring them, and each battle of the event uses those up that
/// came along. The one of the day is there for everybody and stays, and so does a new one at first.
/// </summary>
internal sealed class BoostersPart() : EventPart<EventBoosters>(rules => rules.boosters)
{
    public int ofToday => table.GetOfTheDay(turn.person.today.number);

    /// <summary>The boosters that no battle uses up yet, and when that ends.</summary>
    public IEnumerable<KeyValuePair<int, long>> fresh
        => seen.freshBoosters.Where(card => card.Value > turn.now && seen.boosters.ContainsKey(card.Key));

    /// <summary>How many more somebody can have.</summary>
    public int room => table.cards.Sum(card => int.Max(0, table.most - seen.boosters.GetValueOrDefault(card)));

    private Boosters table => turn.economy.boosters;

    /// <returns>The boosters of the event that goes on. None while no such event does.</returns>
    public static BoostersPart? Find(Turn turn) => turn.FindParts<BoostersPart>().FirstOrDefault(part => part.phase == ChallengePhase.Active);

    /// <returns>The boosters of the event that goes on, or else of the one that can be seen already. None while there is no such event.</returns>
    public static BoostersPart? FindNext(Turn turn)
        => Find(turn) ?? turn.FindParts<BoostersPart>().FirstOrDefault(part => part.phase == ChallengePhase.Soon);

    public override void Show(ChallengeItemTO record)
        => record.boosters = new() { points = rules.points, slots = rules.slots, level = table.level, price = table.price?.Show() };

    public override void Show(ChallengesTO.ChallengeTO record)
        => record.boosters = [.. seen.boosters.Select(card => new VL2.ServerApi.Gifts.Card { skillId = card.Key, count = card.Value })];

    /// <summary>Points lead on to the next boosters, wherever they come from.</summary>
    /// <param name="points">The person doesn't have them yet.</param>
    public void BakeFor(int points, Loot loot)
    {
        var before = seen.passPoints;
        Bake((before + points) / rules.points - before / rules.points, loot);
    }

    /// <summary>Brings somebody more boosters. Chance chooses them among those of which there is still room.</summary>
    public void Bake(int count, Loot loot)
    {
        for (; count > 0; count--)
        {
            var free = Array.FindAll(table.cards, card => seen.boosters.GetValueOrDefault(card) < table.most);
            if (free.Length == 0) return;
            var card = free[turn.chance.Next(free.Length)];
            Add(card);
            loot.Tell(GiftType.Booster, card);
        }
    }

    /// <summary>Sells a booster of which nothing is left.</summary>
    public void Buy(long number)
    {
        if (table.price is not { } price) throw new Refusal(ErrorCode.NOT_AVAILABLE, "Only matches bring them");
        var card = Array.Find(table.cards, card => card == number);
        if (card == 0) throw new Refusal(ErrorCode.NOT_FOUND, "This card is no booster");
        if (card == ofToday || seen.boosters.ContainsKey(card)) throw new Refusal(ErrorCode.ALREADY_HAVE, "There is still one");
        turn.Pay(price);
        Add(card);
    }

    /// <summary>The boosters that come along: of those that somebody wants only what is there, each once.</summary>
    public Matching.SkillChoice[] Choose(int[] wish)
        => [.. wish.Distinct().Where(card => card == ofToday || seen.boosters.ContainsKey(card)).Take(rules.slots)
            .Select(card => new Matching.SkillChoice(card, table.level))];

    /// <summary>Takes the boosters of a battle that has begun.</summary>
    public void Use(Matching.SkillChoice[] boosters)
    {
        int[] kept = [ofToday, .. fresh.Select(card => card.Key)];
        progress.usedBoosters = [.. boosters.Select(booster => booster.clientId).Except(kept).Where(seen.boosters.ContainsKey)];
        foreach (var card in progress.usedBoosters)
            if (--progress.boosters[card] <= 0) progress.boosters.Remove(card);
    }

    /// <summary>The battle is over. Whoever hasn't won gets one back of those that it has used up, and chance chooses which.</summary>
    /// <returns>None if there is nothing to choose from.</returns>
    public BoostersBurnTO? Spare(long match, HistoryItem.Player own)
    {
        var cards = (own.boosters ?? []).Select(booster => booster.clientId).ToArray();
        var used = Array.FindAll(cards, seen.usedBoosters.Contains);
        if (seen.usedBoosters.Length > 0) progress.usedBoosters = [];
        if (seen.lostBoosters != null) progress.lostBoosters = null;
        if (own.win || used.Length == 0) return null;
        progress.lostBoosters = new() { match = match, cards = cards, burnt = used };
        return SpareOneMore(match);
    }

    /// <summary>Gives back another booster that this battle has used up, if it was the last one there.</summary>
    /// <returns>None if nothing of it is left.</returns>
    public BoostersBurnTO? SpareOneMore(long match)
    {
        if (seen.lostBoosters is not { burnt: { Length: > 0 } burnt } lost || lost.match != match) return null;
        var spared = burnt[turn.chance.Next(burnt.Length)];
        progress.boosters[spared] = seen.boosters.GetValueOrDefault(spared) + 1;
        return lost.Spare(spared);
    }

    /// <summary>What is left becomes gold.</summary>
    public override void End(Loot loot, DropItemResponseTO.EventEndTO word) => loot.Add(new Gold { count = table.gold * seen.boosters.Values.Sum() });

    private void Add(int card)
    {
        if (!seen.boosters.ContainsKey(card)) progress.freshBoosters[card] = turn.now + table.freshHours * Calendar.Hour;
        progress.boosters[card] = seen.boosters.GetValueOrDefault(card) + 1;
    }
}
