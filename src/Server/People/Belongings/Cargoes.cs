using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Shows rewards before somebody has them, as they stand on roads and in shops.</summary>
public static class Cargoes
{
    /// <summary>As somebody gets them, for whom some of them grow.</summary>
    /// <inheritdoc cref="Of(EconomyData, Reward, int)"/>
    public static CargoTO[] Of(Turn turn, Reward reward, int hero = 0)
        => Show(turn.economy.worth.Today(reward, turn.economy.heroes.GetNextPrice(turn.person)), hero);

    /// <param name="hero">Whose souls and cards they are; 0 when chance will choose.</param>
    public static CargoTO[] Of(EconomyData economy, Reward reward, int hero = 0)
        => Show(economy.worth.Today(reward), hero);

    private static CargoTO[] Show(Reward reward, int hero) => [.. reward.Where(some => some.count > 0).Select(some => some.Show(hero))];
}
