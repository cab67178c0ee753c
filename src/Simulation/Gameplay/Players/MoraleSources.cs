using KX;

namespace VL2.Gameplay;

/// <summary>Anything that raises or lowers the morale of an army.</summary>
public interface IMoraleChangeSource
{
    MoraleChangeSourceType GetMoraleChangeSourceType();
    Vector2 GetMoraleChangeSourcePosition();
}

public enum MoraleChangeSourceType
{
    Generic,
    Cooldown,
    Point,
    Unit,
    Skill,
}

/// <summary>The causes of changes in morale, as far as special rules distinguish them.</summary>
[Flags]
public enum MoraleChangeSource
{
    All = -1,

    /// <summary>A skill restores the morale of players, or sets it to their average.</summary>
    Return = 0,

    /// <summary>Any cause except <see cref="Tower"/> and <see cref="Return"/>.</summary>
    None = 1,

    /// <summary>A tower has killed a unit.</summary>
    Tower = 2,

    /// <summary>Attackers have died at a building, or have captured it. Always combined with <see cref="None"/>.</summary>
    Fight = 4,
}

public sealed class GenericMoraleChangeSource(MoraleChangeSourceType type) : IMoraleChangeSource
{
    public static readonly GenericMoraleChangeSource Generic = new(MoraleChangeSourceType.Generic);
    public static readonly GenericMoraleChangeSource Cooldown = new(MoraleChangeSourceType.Cooldown);
    public static readonly GenericMoraleChangeSource Skill = new(MoraleChangeSourceType.Skill);

    public MoraleChangeSourceType GetMoraleChangeSourceType() => type;

    public Vector2 GetMoraleChangeSourcePosition() => Vector2.zero;
}
