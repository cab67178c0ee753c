namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>
/// A skill hits a building as units would, but none come, so none are lost either. What is left over when the building falls moves in.
/// </summary>
/// <param name="attacker">Whose the building is then. On their own side it adds as many to the garrison.</param>
/// <param name="count">As many units would do as much.</param>
/// <param name="strength">A factor beside that of the whole army.</param>
public readonly record struct Blow(Player attacker, float count, float strength = 1)
{
    /// <summary>It hits whoever holds the building, also those on its own side.</summary>
    public bool hitsAll { get; init; }

    /// <summary>The weapons and the morale of the attacker's army don't count.</summary>
    public bool ignoresArmy { get; init; }

    /// <summary>So well the building protects those inside against it, instead of as usual; 1 is not at all.</summary>
    public float? defence { get; init; }

    /// <summary>It comes from within: a building that falls to it counts apart from those that armies take.</summary>
    public bool isSabotage { get; init; }

    /// <summary>Whoever holds the building keeps it, even when nobody is left inside.</summary>
    public bool onlyKills { get; init; }

    /// <summary>Something heavy falls upon a building: it kills so many there, whoever they are and however they are protected.</summary>
    public static Blow Crush(Player caster, float deaths)
        => new(caster, 1, deaths) { hitsAll = true, ignoresArmy = true, defence = 1, onlyKills = true };
}
