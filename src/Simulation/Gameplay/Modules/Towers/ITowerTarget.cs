using KX;

namespace VL2.Gameplay.Modules;

/// <summary>What a bullet can hit besides units.</summary>
public interface IBulletTarget
{
    void OnProjectileAttack(in BulletInfo bullet, Player shooter);
}

/// <summary>What all towers shoot at while no enemy is near.</summary>
public interface ITowerTarget : IBulletTarget
{
    /// <summary>Whether a bullet that leaves now can hit it, and where.</summary>
    bool CanBeHit(ITowerModule tower, out Vector2 position);
}
