using KX;
using VL2.Database.EnergySkills.Modificators;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Units;

/// <summary>Lets a skill control how a unit moves. Only one skill can control a unit at a time.</summary>
public readonly struct MovementOverride(Unit unit)
{
    private ref Unit.Values values => ref unit.values;

    private Battle battle => unit.battle;

    /// <summary>The skill that controls the unit, or null.</summary>
    public IUnitController? controller => values.hold.skill is not 0 and var skill ? (IUnitController)battle.skills.catalog.GetEffect(skill) : null;

    /// <inheritdoc cref="Values.isOutOfReach"/>
    public bool isOutOfReach => values.hold.isOutOfReach;

    /// <summary>Whether a skill keeps the unit above the ground.</summary>
    public bool isInAir => controller?.isLifting == true;

    /// <summary>Gives a skill control over the unit. Any other skill loses control.</summary>
    internal void Seize<T>(T skill, float time, bool isDoomed = false) where T : SkillModificatorInfoBase, IUnitController
        => values.hold = new() { skill = (short)battle.skills.catalog.IndexOf(skill), timer = time, isDoomed = isDoomed };

    /// <summary>Makes the unit fly into a building.</summary>
    public void Pull<T>(T skill, PointInfo target) where T : SkillModificatorInfoBase, IMagnetHolder
    {
        Seize(skill, time: 0);
        values.hold.target = (short)target.index;
    }

    /// <summary>The building that a skill pulls the unit to; null if no skill does.</summary>
    public PointInfo? pulledTo => controller is IMagnetHolder ? battle.gameplay.points[values.hold.target] : null;

    /// <summary>The building that a skill has brought the unit to, or null.</summary>
    internal PointInfo? arrival => controller?.FindArrival(unit);

    internal float MoveInHold(float speed, float deltaTime) => controller!.HandleUnit(unit, speed, deltaTime);

    public struct Values
    {
        /// <summary>The effect that controls the unit, by its index in the match's <see cref="SkillCatalog"/>; 0 if there is none.</summary>
        public short skill;

        /// <summary>The current stage of the skill's effect on the unit, starting with 0.</summary>
        public byte stage;

        /// <summary>Whether the unit dies when the skill releases it.</summary>
        public bool isDoomed;

        /// <summary>The index of the building that a magnet pulls the unit to.</summary>
        public short target;

        /// <summary>A timer in seconds. It counts up for magnets, and down for all other skills.</summary>
        public float timer;

        /// <summary>Whether a skill controls the unit. Towers and other skills can't target the unit then.</summary>
        public readonly bool isOutOfReach => skill != 0;
    }
}

/// <summary>
/// A skill that takes control of units and decides how they move. What it has to remember about a unit is in the unit's
/// <see cref="MovementOverride.Values"/>.
/// </summary>
public interface IUnitController
{
    /// <summary>Handles one tick of a unit that the skill controls.</summary>
    /// <param name="speed">The speed factor with which the unit would walk.</param>
    /// <returns>The speed factor to use instead.</returns>
    float HandleUnit(Unit unit, float speed, float deltaTime);

    /// <summary>Whether the unit is above the ground while the skill controls it.</summary>
    bool isLifting => true;

    /// <summary>The position of the unit.</summary>
    /// <param name="onWay">The position that the unit would have on its route.</param>
    Vector2 GetPosition(Unit unit, Vector2 onWay) => onWay;

    /// <summary>
    /// The building that the skill has brought the unit to, or null. The unit enters this building even if its route leads elsewhere.
    /// </summary>
    PointInfo? FindArrival(Unit unit) => null;

    /// <summary>How high the skill lifts the unit above its route.</summary>
    float GetHeight(in Unit.Values unit) => 0;

    /// <summary>The tilt of the unit in radians.</summary>
    float GetAngle(in Unit.Values unit) => 0;

    /// <summary>The opacity of the unit.</summary>
    float CalculateAlpha(in Unit.Values unit) => 1;
}
