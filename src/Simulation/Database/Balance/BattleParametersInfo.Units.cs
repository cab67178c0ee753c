using KX;
using KX.Content;
using KX.Engine;
using VL2.Gameplay;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    public sealed record Units
    {
        public float crawlAnimationRange = 120;
        public float lastFireTimer = 2;
        public float slowdownFactorOnCrawl = 1;

        // How units fly that were killed by a bomb or a bullet.
        public float killBombSpeed = 5;
        public float killBulletSpeed = 5;
        public Vector2 killBombRange = new(250, 250);
        public Vector2 killBulletRange = new(100, 100);
        public Curve? killBombArc;
        public Vector2 killBombMultiplier = new(150, 150);
        public Vector2 killBulletMultiplier = new(50, 50);

        public float positionRandomOffset = 1;
        public float positionRandomOffsetSpeed = 5;
        public float positionRandomOffsetMaxFactor = 2;
        public float columnsPadding = 30;
        public float flyColumnsPadding = 45;
        public float alphaFadeThreshold = 20;
        public float rowsOffset = 60;
        public float unitSize = 65;

        /// <summary>The value to which a match sets <see cref="speed"/> when it begins.</summary>
        public float defaultSpeed = 90;
        public float speed = 90;

        public Curve? takeOffCurve;
        public float flyHeight = 300;
        public float takeOffDistance = 100;
        public float flyingRowsOffset = 120;
        public Curve? arcFlyCurve;
        public float arcFlyHeight = 300;
        public float arcFlyStartHeight;
        public float arcFlyEndHeight;

        public bool enableBloodTrail = true;
        public float minSpeedForBloodTrail;
        public float bloodTrailSpawnTime = 3;
        public float maxHealthForBloodTrail = 0.5f;

        /// <summary>The columns and rows of the grid in which towers and armed units look for targets, for each screen of the map.</summary>
        public Vector2 unitsMapDimensions = new(256, 128);
        public Vector2 unitsMapDimensionsBattleRoyal = new(256, 128);
        public int unitsGridMultiplier = 8;
    }

    /// <summary>How units that a skill has armed shoot at enemy units.</summary>
    public sealed class UnitsAttack
    {
        public bool enabled = true;
        public int configIndex;
        public UnitsAttackConfig[] configs = [];

        public UnitsAttackConfig GetCurrentConfig() => configs[configIndex];
    }

    public struct UnitsAttackConfig
    {
        public float attackTime;
        public float deathDelayTime;
        public float shootDelayTime;
        public float moveDelayTime;
        public float attackDistance;
        public float attackDamage;
        public float damageRange;
        public SoundId attackSfx;
    }

    public sealed class Souls
    {
        public float flyVelocity = 200;
        public float jumpHeight = 100;
        public SoulProperties[]? soulsProperties;

        /// <summary>Returns the last entry for an effect, or null.</summary>
        public SoulProperties? GetProperties(DeathCause effect)
        {
            for (var i = (soulsProperties?.Length ?? 0) - 1; i >= 0; i--)
                if (soulsProperties![i].effectType == effect) return soulsProperties[i];
            return null;
        }

        public sealed class SoulProperties
        {
            public DeathCause effectType;
            public float delay = -1;
        }
    }
}
