using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Units;

/// <summary>
/// A skill that takes hold of units and moves them in its own way, until it lets them go. All that it needs to know meanwhile stands in
/// the <see cref="UnitHold.Values"/> of each.
/// </summary>
public interface IUnitHolder
{
    /// <summary>Moves a unit for one tick, unless it is frozen.</summary>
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
