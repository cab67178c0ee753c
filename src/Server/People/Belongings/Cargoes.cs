using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Shows rewards before somebody has them, as they stand on roads and in shops.</summary>
public static class Cargoes
{
    /// <summary>As somebody gets them: some grow with them, and what is of no use to them any more is gold.</summary>
    /// <inheritdoc cref="Of(EconomyData, Reward, int)"/>
    public static CargoTO[] Of(Turn turn, Reward reward, int hero = 0)
    {
        var (worth, owner) = (turn.economy.worth, turn.person.FindHero(hero));
        return GiftTable.Sum(Show(worth.Today(reward, turn.economy.heroes.GetNextPrice(turn.person)),
            some => some.CountUseful(turn, owner) > 0 ? some.Show(turn, hero) : new Gold { count = worth.GetGold(some) }.Show()));
    }

    /// <param name="hero">Whose souls and cards they are; 0 when chance will choose.</param>
    public static CargoTO[] Of(EconomyData economy, Reward reward, int hero = 0)
        => Show(economy.worth.Today(reward), some => some.Show(hero));

    private static CargoTO[] Show(Reward reward, Func<Belonging, CargoTO> show) => [.. reward.Where(some => some.count > 0).Select(show)];
}
