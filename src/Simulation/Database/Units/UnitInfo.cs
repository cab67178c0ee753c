using KX.Content;

namespace VL2.Database;

/// <summary>The look of a race's units.</summary>
public sealed class UnitInfo : DataAsset
{
    /// <summary>The pictures of every movement.</summary>
    public UnitInfoAnimated? animatedInfoSource;
    public Animations? animations;
    public float holdDowngradeSpriteDuration = 2;

    /// <summary>The picture that stands for the unit: marching, seen from the front.</summary>
    public PictureId picture => animatedInfoSource!.GetAnimation(UnitInfoAnimated.AnimationClipType.Move).textures[^1];

    /// <summary>How many frames the march has.</summary>
    public int moveFramesCount => animatedInfoSource?.GetAnimation(UnitInfoAnimated.AnimationClipType.Move).framesCount ?? 1;

    /// <summary>The movements of a unit. They are part of the simulation, because the unit's weapon changes during some of them.</summary>
    public sealed class Animations
    {
        private const float WeaponUpgradedAt = 0.5f;
        private const float DegreesToRadians = (float)(System.Math.PI / 180);

        public UnitAnimation walk = null!;
        public UnitAnimation upgrading = null!;
        public UnitAnimation downgrading = null!;

        public void AdvanceTick(float deltaTime, ref UnitAnimationState unit)
        {
            unit.animationTimer += Choose(unit).speed * deltaTime;
            unit.downgradeTimer = float.Max(0, unit.downgradeTimer - deltaTime);
            if (unit.needUpgrade || unit.needDowngrade) ChangeWeapon(ref unit);
            if (unit.animationTimer >= 1) unit.animationTimer -= 1;
        }

        public AnimationParameters ApplyAnimation(in UnitAnimationState unit, int orientation)
            => new(Choose(unit), orientation, unit.animationTimer);

        private UnitAnimation Choose(in UnitAnimationState unit)
            => unit.needUpgrade ? upgrading : unit.needDowngrade ? downgrading : walk;

        private static void ChangeWeapon(ref UnitAnimationState unit)
        {
            if (unit.needUpgrade && !unit.upgrading && unit.animationTimer >= WeaponUpgradedAt)
            {
                unit.weapon = unit.newWeapon;
                unit.upgrading = true;
            }
            if (unit.animationTimer < 1) return;
            if (unit.needDowngrade) unit.weapon = unit.newWeapon;
            unit.needUpgrade = unit.needDowngrade = unit.upgrading = false;
            unit.animationTimer = 0;
        }

        /// <summary>The pose of a unit. The angle is in radians.</summary>
        public readonly struct AnimationParameters(UnitAnimation animation, int orientation, float time)
        {
            public float angle => animation.GetAngleZ(orientation, time) * DegreesToRadians;
            public float offsetX => animation.GetPositionOffsetX(time);
            public float offsetY => animation.GetPositionOffsetY(time);
            public float shadowSize => animation.GetShadowSize(time);
        }
    }
}

/// <summary>The progress of a unit's movement, and the change of its weapon.</summary>
public struct UnitAnimationState
{
    public bool needUpgrade;
    public bool needDowngrade;

    /// <summary>Whether the unit already has the better weapon, although the upgrade movement isn't finished.</summary>
    public bool upgrading;
    public float animationTimer;
    public float downgradeTimer;
    public int weapon;
    public int newWeapon;
}
