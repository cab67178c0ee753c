namespace VL2.Gameplay.Modules.Units;

/// <summary>Names one unit for as long as it lives. Towers and bullets remember their targets by it.</summary>
public readonly record struct UnitId(int groupId, int unitId)
{
    /// <summary>No unit. Ids count from 1, so that is also what an untouched record holds.</summary>
    public static UnitId Invalid => default;
}
