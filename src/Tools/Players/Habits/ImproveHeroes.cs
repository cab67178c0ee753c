using Server.People;
using VL2.ServerApi;

namespace Tools.Players.Habits;

/// <summary>Raises the levels of heroes, those of the favourites first.</summary>
internal sealed class ImproveHeroes : Habit
{
    public override void Follow(Player player)
    {
        while (player.heroes.FirstOrDefault(hero => CanRise(player, hero)) is { } hero)
            player.Buy(Calls.Heroes.LevelUp, new IdTO { id = hero.clientId });
    }

    private static bool CanRise(Player player, OwnedHero hero)
    {
        var rules = player.economy.heroes;
        return hero.level < rules.topLevel && rules.levels[hero.level - 1] is var level
            && hero.GetRank(rules) >= level.rank && hero.souls >= level.souls && player.GetBalance(Currency.Gold) >= level.gold;
    }
}
