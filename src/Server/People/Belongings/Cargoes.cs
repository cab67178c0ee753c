using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Shows rewards before somebody has them, as they stand on roads and in shops.</summary>
public static class Cargoes
{
    /// <summary>As somebody gets them, for whom some of them grow.</summary>
    /// <inheritdoc cref="Of(EconomyData, Reward, int)"/>
    public static CargoTO[] Of(Turn turn, Reward reward, int hero = 0)
        => Show(turn.economy.worth.Today(reward, turn.economy.heroes.GetNextPrice(turn.person)), some => some.Show(turn, hero));

    /// <param name="hero">Whose souls and cards they are; 0 when chance will choose.</param>
    public static CargoTO[] Of(EconomyData economy, Reward reward, int hero = 0)
        => Show(economy.worth.Today(reward), some => some.Show(hero));

    private static CargoTO[] Show(Reward reward, Func<Belonging, CargoTO> show) => [.. reward.Where(some => some.count > 0).Select(show)];
}
