using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

/// <summary>Shoots at passing units, from a building that is a tower.</summary>
public sealed partial class TowerModule(PointInfo point) : PointInfo.Module(point)
{
    public ref Values values => ref point.state.towerValues;

    /// <summary>Level, owner or kind of the building have changed, and with them its range.</summary>
    public void UpdateInfo() => throw new NotImplementedException();

    public struct Values
    {
        public State state;

        /// <summary>Up to 1, when the next shot is ready.</summary>
        public float fireCooldownTimer;
        public int killCount;
        public int blindCounter;
        public float rangeX;
        public float rangeY;
        public float rangeCoefficient;
        public UnitId attackingUnitId;
        public int attackingPointId;
        public Vector2 attackPosition;
    }

    public enum State : byte
    {
        Idle,

        /// <summary>The shot leaves in the next tick.</summary>
        Attacking,
        Recharging,
    }
}
