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
    /// <param name="speed">At which it would walk.</param>
    /// <returns>At which it goes instead.</returns>
    float HandleUnit(Unit unit, float speed, float deltaTime);

    /// <summary>Its feet don't touch the ground meanwhile.</summary>
    bool isLifting => true;

    /// <summary>Where it is.</summary>
    /// <param name="onWay">Where it would be on its way.</param>
    Vector2 GetPosition(Unit unit, Vector2 onWay) => onWay;

    /// <summary>The building that it enters now, wherever its way leads; mostly none.</summary>
    PointInfo? FindArrival(Unit unit) => null;

    /// <summary>Above the ground.</summary>
    float GetHeight(in Unit.Values unit) => 0;

    /// <summary>How far it leans over, in radians.</summary>
    float GetAngle(in Unit.Values unit) => 0;

    /// <summary>How much is seen of it.</summary>
    float CalculateAlpha(in Unit.Values unit) => 1;
}
