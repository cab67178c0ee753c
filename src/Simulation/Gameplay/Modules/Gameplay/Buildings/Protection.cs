namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>What protects a garrison. Flags, since a skill can pass over several.</summary>
[Flags]
public enum Protection
{
    None = 0,
    Morale = 1,
    Smithies = 2,
    BuildingShield = 4,
}
