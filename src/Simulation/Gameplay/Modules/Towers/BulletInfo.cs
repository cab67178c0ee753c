using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>A shot in flight.</summary>
public static class BulletInfo
{
    public struct Values
    {
        /// <summary>The tower that has fired.</summary>
        public int point;

        /// <summary>Who held the tower then.</summary>
        public int owner;
        public UnitId unitId;
        public Vector2 firePoint;
        public Vector2 willAtPosition;
        public float elapsedTime;
        public float flyTime;
    }
}
