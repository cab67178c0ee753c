namespace VL2.Gameplay;

/// <summary>What a unit has died of, where its soul shows it.</summary>
public enum SoulEffect
{
    None,

    /// <summary>Lightning. The body stays where it is.</summary>
    ElectroShock,

    /// <summary>An explosion, which throws the body far.</summary>
    FireDeath,

    /// <summary>Burning grass.</summary>
    Burnt,

    /// <summary>Cold.</summary>
    Frozen,
}
