using VL2.Database;
using VL2.Database.Managers;

namespace VL2.Heroes;

/// <summary>What the levels of heroes make of their armies.</summary>
public static class HeroStrength
{
    /// <summary>By which part the units of a hero at this level hit harder, and their buildings hold out longer.</summary>
    public static double GetShare(int level)
        => DatabaseManager.GetFilteredFirst<HeroesGameplayParameters>()?.GetItem(level - 1).factor - 1 ?? 0;
}
