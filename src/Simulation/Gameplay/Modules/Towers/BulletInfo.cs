using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>A shot in flight.</summary>
public struct BulletInfo
{
    /// <summary>The tower that has fired.</summary>
    public int point;

    /// <summary>Who held the tower then.</summary>
    public int owner;
    public UnitId unitId;
    public Vector2 firePoint;

    /// <summary>Where it meets the unit, if that goes straight on.</summary>
    public Vector2 willAtPosition;
    public float elapsedTime;
    public float flyTime;
}
