using KX;

namespace VL2.Gameplay;

/// <summary>Whatever lifts or lowers the morale of an army.</summary>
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

/// <summary>The causes of a change that special rules tell apart.</summary>
[Flags]
public enum MoraleChangeSource
{
    All = -1,

    /// <summary>An effect gives back what was there before, or shares it out: nothing is won or lost.</summary>
    Return = 0,

    /// <summary>Everything but a tower.</summary>
    None = 1,

    /// <summary>A tower has killed somebody.</summary>
    Tower = 2,

    /// <summary>Attackers have fallen at a building, or taken it. That is also no tower's doing, so <see cref="None"/> comes with it.</summary>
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
