using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Raises the levels of cards. Cards of the favourite heroes come first.</summary>
internal sealed class ImproveCards : Habit
{
    private const int Favourites = 3;

    public override void Follow(Player player)
    {
        while (Find(player) is { } card)
            player.Buy(Calls.Skills.LevelUp, new CraftSkillTO { skillId = card.clientId, level = card.level + 1 }, player.rewards.OfCardLevel(card));
    }

    private static OwnedCard? Find(Player player)
    {
        int[] used = [.. player.heroes.Take(Favourites).SelectMany(hero => hero.GetCards(player.server.records))];
        return (from card in player.person.cards
                let level = card.GetLevels(player.economy).FirstOrDefault()
                where level != null && card.copies >= level.copies && player.GetBalance(Currency.Gold) >= level.gold
                orderby used.Contains(card.clientId) descending, level.gold
                select card).FirstOrDefault();
    }
}
