using Server.Economy;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Shows rewards before somebody has them, as they stand on roads and in shops.</summary>
public static class Cargoes
{
    /// <param name="hero">Whose souls and cards they are; 0 when chance will choose.</param>
    public static CargoTO[] Of(EconomyData economy, Reward reward, int hero = 0)
        => [.. economy.worth.Today(reward).Where(some => some.count > 0).Select(some => some.Show(hero))];
}
