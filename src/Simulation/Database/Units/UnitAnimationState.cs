namespace VL2.Database;

/// <summary>How far a unit is in its movement, and the weapon it is about to change.</summary>
public struct UnitAnimationState
{
    public bool needUpgrade;
    public bool needDowngrade;

    /// <summary>The better weapon is already in its hands, the movement still goes on.</summary>
    public bool upgrading;
    public float animationTimer;
    public float downgradeTimer;
    public int weapon;
    public int newWeapon;
}
