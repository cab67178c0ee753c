using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Units;

public sealed partial class Unit
{
    /// <summary>Until the unit arrives, at its present speed.</summary>
    public float timeToPoint => throw new NotImplementedException();

    /// <summary>Prepares a new unit at the start of its way.</summary>
    public void Init(UnitGroup group, int lane, float distance) => throw new NotImplementedException();

    /// <returns>Whether the unit leaves its group: it has arrived, or its body has vanished.</returns>
    public bool Move(float deltaTime, float distanceDelta, float unitSpeed) => throw new NotImplementedException();

    public float GetSpeed() => throw new NotImplementedException();

    /// <summary>Where the unit will be after some seconds. False when it will have arrived by then.</summary>
    public bool GetPositionInTime(float time, out Vector2 position, out ZoneType zone) => throw new NotImplementedException();
}
