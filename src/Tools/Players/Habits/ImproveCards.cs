using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Raises the levels of cards, the cheapest first.</summary>
internal sealed class ImproveCards : Habit
{
    public override void Follow(Player player)
    {
        while (Find(player) is { } card) player.Buy("v/skill/upgrade", new CraftSkillTO { skillId = card.clientId, level = card.level + 1 });
    }

    private static OwnedCard? Find(Player player)
        => (from card in player.person.cards
            let level = card.GetLevels(player.economy).FirstOrDefault()
            where level != null && card.copies >= level.copies && player.GetBalance(Currency.Gold) >= level.gold
            orderby level.gold
            select card).FirstOrDefault();
}
