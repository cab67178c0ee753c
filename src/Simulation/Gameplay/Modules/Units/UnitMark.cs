using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Units;

/// <summary>What a skill has left on one unit. It goes with the unit, also when the skill itself has long ended.</summary>
public struct UnitMark
{
    /// <summary>The number of its effect in the match's <see cref="SkillCatalog"/>.</summary>
    public int effect;

    /// <summary>The number of the use that has left it, within the match.</summary>
    public int use;

    /// <summary>The index of the player who has cast the skill.</summary>
    public int caster;

    // These mean whatever the effect wants.
    public float timer;
    public float value;
    public int number;
}

/// <summary>An effect that leaves marks on units, and decides what they do.</summary>
public interface IUnitMarker
{
    /// <summary>Whether no skill finds the unit.</summary>
    bool isShielding => false;

    /// <summary>Whether a tower that kills the unit changes nobody's morale by it.</summary>
    bool isMartyr => false;

    /// <summary>Whether the mark stays when a skill takes away what others have done to the unit.</summary>
    bool isIndelible => false;

    /// <summary>
    /// Called in every tick, before the unit moves. The effect may kill the unit. When another mark is left somewhere meanwhile, this one has to be
    /// found anew.
    /// </summary>
    void AdvanceTick(Unit unit, ref UnitMark mark, float deltaTime) { }

    /// <summary>Somebody kills the unit.</summary>
    /// <returns>Whether it survives.</returns>
    bool Protects(Unit unit, ref UnitMark mark) => false;

    /// <summary>The unit dies.</summary>
    void OnDeath(Unit unit, in UnitMark mark) { }

    /// <summary>The unit is about to join those in a building, or to attack them.</summary>
    void OnArrival(Unit unit, PointInfo point, in UnitMark mark) { }
}
