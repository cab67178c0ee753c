using Server.Economy;
using VL2.Managers.Multiplayer;
using VL2.ServerApi;
using static VL2.ServerApi.ChallengesResponseTO;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>The boosters that somebody has in an event. Matches bring them, and each battle of the event takes those away that came along.</summary>
internal sealed class BoostersPart() : EventPart<EventBoosters>(rules => rules.boosters)
{
    private Boosters table => turn.economy.boosters;

    public override void Show(ChallengeItemTO record) => record.boosters = new() { points = rules.points, slots = rules.slots, level = table.level };

    public override void Show(ChallengesTO.ChallengeTO record)
        => record.boosters = [.. seen.boosters.Select(card => new VL2.ServerApi.Gifts.Card { skillId = card.Key, count = card.Value })];

    /// <summary>Points lead on to the next boosters. Chance chooses them among those of which there is still room.</summary>
    public override void Gather(EventMatch match, int points)
    {
        var before = seen.passPoints;
        for (var count = (before + points) / rules.points - before / rules.points; count > 0; count--)
        {
            var free = Array.FindAll(table.cards, card => seen.boosters.GetValueOrDefault(card) < table.most);
            if (free.Length == 0) return;
            var card = free[turn.chance.Next(free.Length)];
            progress.boosters[card] = seen.boosters.GetValueOrDefault(card) + 1;
            match.loot.Tell(Type.Booster, card);
        }
    }

    /// <summary>Of those that somebody wants to take along only what is there, each once.</summary>
    public Matching.SkillChoice[] Choose(int[] wish)
        => [.. wish.Distinct().Where(seen.boosters.ContainsKey).Take(rules.slots).Select(card => new Matching.SkillChoice(card, table.level))];

    /// <summary>The battle has begun.</summary>
    public void Use(Matching.SkillChoice[] boosters)
    {
        foreach (var card in boosters.Select(booster => booster.clientId).Where(seen.boosters.ContainsKey))
            if (--progress.boosters[card] <= 0) progress.boosters.Remove(card);
    }

    /// <summary>What is left becomes gold.</summary>
    public override void End(Loot loot, DropItemResponseTO.EventEndTO word) => loot.Add(new Gold { count = table.gold * seen.boosters.Values.Sum() });
}
