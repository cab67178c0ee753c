namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// Identifies a unit as long as it exists, even if it changes to another group. Towers and bullets store their targets in this way.
/// </summary>
/// <param name="slot">The slot of the unit in the state, for fast access.</param>
public readonly record struct UnitId(int slot, int unitId)
{
    /// <summary>No unit. Ids start at 1, so this is also the value of an uninitialised field.</summary>
    public static UnitId Invalid => default;
}
