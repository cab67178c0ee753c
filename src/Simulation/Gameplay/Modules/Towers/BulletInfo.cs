using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>A shot in flight.</summary>
public sealed class BulletInfo
{
    public struct Values
    {
        /// <summary>The building that has fired, or -1.</summary>
        public int point;
        public int owner;
        public UnitId unitId;
        public int attackingPointId;

        /// <summary>So many units die in a building that is hit.</summary>
        public float killUnitsInBuilding;
        public Vector2 firePoint;
        public Vector2 willAtPosition;
        public Vector2 startVelocity;
        public float elapsedTime;
        public float flyTime;
        public float gravity;
    }
}
