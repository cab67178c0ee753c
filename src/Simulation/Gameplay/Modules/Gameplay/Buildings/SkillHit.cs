namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>A hit by a skill on a building. It works like the arrival of units, but the attacker loses no units.</summary>
/// <param name="attacker">The player who gets the building if the hit captures it.</param>
/// <param name="count">The equivalent number of units.</param>
/// <param name="strength">A factor for the strength of each unit, besides the weapons and morale of the attacker's army.</param>
public readonly record struct SkillHit(Player attacker, float count, float strength = 1)
{
    /// <summary>Whether the hit also damages buildings of the attacker's own team.</summary>
    public bool hitsAll { get; init; }

    /// <summary>Whether the weapons and morale of the attacker's army are ignored.</summary>
    public bool ignoresArmy { get; init; }

    /// <summary>The defence used instead of the building's own; 1 for no protection, null to keep the building's own.</summary>
    public float? defence { get; init; }

    /// <summary>Whether the hit is sabotage. The statistics count buildings captured by sabotage separately.</summary>
    public bool isSabotage { get; init; }

    /// <summary>Whether the owner keeps the building even if no units are left in it.</summary>
    public bool onlyKills { get; init; }

    /// <summary>The hit of a heavy object, which kills units regardless of the building's owner and defence.</summary>
    public static SkillHit Crush(Player caster, float deaths)
        => new(caster, 1, deaths) { hitsAll = true, ignoresArmy = true, defence = 1, onlyKills = true };
}
