using Server.Economy;
using VL2.Managers.Multiplayer;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>The boosters that somebody has in an event. Matches fill it, and each battle of the event takes out what came along.</summary>
internal sealed class BoosterBasket(EconomyData economy, Event rules, EventProgress progress)
{
    private readonly Boosters table = economy.boosters;
    private readonly Dictionary<int, int> content = progress.boosters;

    /// <summary>A match brings points for the event, and leads on to the next boosters. Chance chooses them among those of which there is still room.</summary>
    /// <param name="points">They aren't added yet.</param>
    public void Fill(int points, Loot loot)
    {
        if (rules.boosters is not { } own) return;
        for (var count = (progress.passPoints + points) / own.points - progress.passPoints / own.points; count > 0; count--)
        {
            var free = Array.FindAll(table.cards, card => content.GetValueOrDefault(card) < table.most);
            if (free.Length == 0) return;
            var card = free[loot.turn.chance.Next(free.Length)];
            content[card] = content.GetValueOrDefault(card) + 1;
            loot.Tell(Type.Booster, card);
        }
    }

    /// <summary>Of those that somebody wants to take along only what is there, each once.</summary>
    public Matching.SkillChoice[] Choose(int[]? wish)
        => [.. (wish ?? []).Distinct().Where(content.ContainsKey).Take(rules.boosters?.slots ?? 0).Select(card => new Matching.SkillChoice(card, table.level))];

    /// <summary>The battle has begun.</summary>
    public void Use(Matching.SkillChoice[] boosters)
    {
        foreach (var card in boosters.Select(booster => booster.clientId))
            if (content.TryGetValue(card, out var count) && (content[card] = count - 1) <= 0) content.Remove(card);
    }

    /// <summary>The event is over. What is left becomes gold.</summary>
    public void Empty(Loot loot)
    {
        loot.Add(new Gold { count = table.gold * content.Values.Sum() });
        content.Clear();
    }
}
