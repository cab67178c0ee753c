using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Units;

/// <summary>Some skills move units in their own way. Only one of them at a time can have hold of a unit.</summary>
public readonly struct UnitHold(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    private Battle battle => unit.battle;

    /// <summary>The skill that has hold of the unit, or none.</summary>
    public IUnitHolder? holder => values.hold.skill is not 0 and var skill ? (IUnitHolder)battle.skills.catalog.GetEffect(skill) : null;

    /// <inheritdoc cref="Values.isOutOfReach"/>
    public bool isOutOfReach => values.hold.isOutOfReach;

    /// <inheritdoc cref="IUnitHolder.isLifting"/>
    public bool isInAir => holder?.isLifting == true;

    /// <summary>Takes hold of the unit for a skill. No other has it then.</summary>
    internal void Seize<T>(T skill, float time, bool isDoomed = false) where T : SkillModificatorInfoBase, IUnitHolder
        => values.hold = new() { skill = (short)battle.skills.catalog.IndexOf(skill), timer = time, isDoomed = isDoomed };

    /// <summary>Lets the unit fly into a building.</summary>
    public void Pull<T>(T skill, PointInfo target) where T : SkillModificatorInfoBase, IMagnetHolder
    {
        Seize(skill, time: 0);
        values.hold.target = (short)target.index;
    }

    /// <summary>The building to which a magnet pulls the unit; none for one that isn't in such a hold.</summary>
    public PointInfo? pulledTo => holder is IMagnetHolder ? battle.gameplay.points[values.hold.target] : null;

    /// <summary>The building into which a skill puts the unit now, or none.</summary>
    internal PointInfo? arrival => holder?.FindArrival(unit);

    internal float MoveInHold(float speed, float deltaTime) => holder!.HandleUnit(unit, speed, deltaTime);

    public struct Values
    {
        /// <summary>The number of the effect in the match's <see cref="SkillCatalog"/>; 0 for none.</summary>
        public short skill;

        /// <summary>What the skill does with the unit at the moment; 0 at first.</summary>
        public byte stage;

        /// <summary>Whether the unit won't survive.</summary>
        public bool isDoomed;

        /// <summary>The index of the building to which a magnet pulls the unit.</summary>
        public short target;

        /// <summary>The seconds left of what the skill does with the unit at the moment; for a magnet, those since it began to pull.</summary>
        public float timer;

        /// <summary>Whether a skill moves the unit: then no other can take hold of it, and no tower aims at it.</summary>
        public readonly bool isOutOfReach => skill != 0;
    }
}

/// <summary>
/// A skill that takes hold of units and moves them in its own way, until it lets them go. All that it needs to know meanwhile stands in
/// the <see cref="UnitHold.Values"/> of each.
/// </summary>
public interface IUnitHolder
{
    /// <summary>Moves a unit for one tick. A frozen one only follows magnets.</summary>
    /// <param name="speed">The speed at which the unit would walk.</param>
    /// <returns>The speed at which it goes instead.</returns>
    float HandleUnit(Unit unit, float speed, float deltaTime);

    /// <summary>Whether the unit's feet don't touch the ground meanwhile.</summary>
    bool isLifting => true;

    /// <summary>Where the unit is.</summary>
    /// <param name="onWay">Where the unit would be on its way.</param>
    Vector2 GetPosition(Unit unit, Vector2 onWay) => onWay;

    /// <summary>The building that the unit enters now, wherever its way leads; mostly none.</summary>
    PointInfo? FindArrival(Unit unit) => null;

    /// <summary>How high the unit is above the ground.</summary>
    float GetHeight(in Unit.Values unit) => 0;

    /// <summary>How far the unit leans over, in radians.</summary>
    float GetAngle(in Unit.Values unit) => 0;

    /// <summary>How much is seen of the unit.</summary>
    float CalculateAlpha(in Unit.Values unit) => 1;
}
