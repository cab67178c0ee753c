namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// A skill hits a building as units would, but none come, so none are lost either. What is left over when the building falls moves in.
/// </summary>
/// <param name="attacker">Who gets the building if it falls. On their own side the blow adds as many to the garrison.</param>
/// <param name="count">How many units would do as much.</param>
/// <param name="strength">How strong each of them would be, beside the strength of the whole army.</param>
public readonly record struct Blow(Player attacker, float count, float strength = 1)
{
    /// <summary>Whether the blow hits whoever holds the building, also those on its own side.</summary>
    public bool hitsAll { get; init; }

    /// <summary>Whether the weapons and the morale of the attacker's army don't count.</summary>
    public bool ignoresArmy { get; init; }

    /// <summary>How well the building protects those inside against the blow, if not as usual; 1 is not at all.</summary>
    public float? defence { get; init; }

    /// <summary>Whether the blow comes from within: a building that falls to it counts apart from those that armies take.</summary>
    public bool isSabotage { get; init; }

    /// <summary>Whether the owner keeps the building, even when nobody is left inside.</summary>
    public bool onlyKills { get; init; }

    /// <summary>Something heavy falls upon a building: it kills so many there, whoever they are and however they are protected.</summary>
    public static Blow Crush(Player caster, float deaths)
        => new(caster, 1, deaths) { hitsAll = true, ignoresArmy = true, defence = 1, onlyKills = true };
}
