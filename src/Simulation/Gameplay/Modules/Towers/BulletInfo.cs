using KX;
using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules;

/// <summary>A shot in flight.</summary>
public struct BulletInfo
{
    /// <summary>The tower that has fired; -1 for one that a skill holds in the air.</summary>
    public int point;

    /// <summary>The number in the match's <see cref="SkillCatalog"/> of that skill's effect, or of one that has changed the bullet.</summary>
    public int effect;

    /// <summary>The index of the player who held the tower when it fired.</summary>
    public int owner;
    public UnitId unitId;

    /// <summary>At what it is shot instead of a unit: the number in <see cref="Bullets.targets"/>, from 1 on.</summary>
    public int target;

    /// <summary>How many units die when it hits a building.</summary>
    public float damage;
    public Vector2 firePoint;

    /// <summary>Where it meets the unit, if that goes straight on.</summary>
    public Vector2 willAtPosition;
    public float elapsedTime;
    public float flyTime;
}
