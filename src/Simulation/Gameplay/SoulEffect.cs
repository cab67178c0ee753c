namespace VL2.Gameplay;

/// <summary>How the death of a unit looks.</summary>
public enum SoulEffect
{
    None,
    ElectroShock,
    FireDeath,
}
