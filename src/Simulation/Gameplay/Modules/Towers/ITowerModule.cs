using KX;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules;

/// <summary>Whatever shoots at passing units with a <see cref="TowerGun"/>: a building, or something that a skill holds in the air.</summary>
public interface ITowerModule
{
    Player owner { get; }

    /// <summary>The area that it reaches: wider than high, as the eye sees a circle on the ground.</summary>
    Ellipse range { get; }

    /// <summary>Where its bullets begin to fly.</summary>
    Vector2 firePosition { get; }
    float fireMetersPerSecond { get; }
    float firePerSecond { get; }

    /// <summary>What the gun remembers from tick to tick.</summary>
    ref TowerModule.Values values { get; }

    /// <summary>What it shoots at while there is no unit; most do nothing then.</summary>
    PointInfo? FindBuilding() => null;

    /// <summary>A shot leaves. The tower says whose bullet it is.</summary>
    void OnFire(ref BulletInfo bullet);
}
