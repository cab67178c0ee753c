namespace VL2.Gameplay;

/// <summary>The cause of a unit's death. It determines the look of the soul, and how far the body is thrown.</summary>
public enum DeathCause
{
    None,

    /// <summary>Lightning. The body stays in place.</summary>
    ElectroShock,

    /// <summary>An explosion, which throws the body far.</summary>
    FireDeath,

    /// <summary>Burning grass.</summary>
    Burnt,

    /// <summary>Cold.</summary>
    Frozen,
}
