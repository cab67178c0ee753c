namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// Names one unit for as long as it lives, also when it goes on with another group. Towers and bullets remember their targets by it.
/// </summary>
/// <param name="slot">Where its record lies, to find it at once.</param>
public readonly record struct UnitId(int slot, int unitId)
{
    /// <summary>No unit. Ids count from 1, so that is also what an untouched record holds.</summary>
    public static UnitId Invalid => default;
}
