using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Raises the levels of heroes. The favourite heroes come first.</summary>
internal sealed class ImproveHeroes : Habit
{
    public override void Follow(Player player)
    {
        while (player.heroes.FirstOrDefault(hero => CanRise(player, hero)) is { } hero)
            player.Buy(Calls.Heroes.LevelUp, new IdTO { id = hero.clientId });
    }

    /// <summary>The gold needed for the hero's next level; null if the hero can't reach it even with enough gold.</summary>
    public static int? FindPrice(Player player, OwnedHero hero)
    {
        var rules = player.economy.heroes;
        if (hero.level >= rules.topLevel) return null;
        var next = rules.levels[hero.level - 1];
        return hero.GetRank(rules) >= next.rank && hero.souls >= next.souls ? next.gold : null;
    }

    private static bool CanRise(Player player, OwnedHero hero) => FindPrice(player, hero) <= player.GetBalance(Currency.Gold);
}
