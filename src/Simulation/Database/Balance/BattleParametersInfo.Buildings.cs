using KX;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    public sealed record Buildings
    {
        /// <summary>Seconds after a capture in which another capture doesn't lower the building's level.</summary>
        public float pointRecatchLevelCooldown = 3;
        public float fireDuration = 8;
        public int attackerSouldDevider = 2;
        public int defenderSouldDevider = 2;

        // A match sets the current multipliers from their defaults.
        public float defaultProductionSpeedMultiplier = 1;
        public float productionSpeedMultiplier = 1;
        public float defaultProductionLimitMultiplier = 1;
        public float productionLimitMultiplier = 1;
    }

    public sealed class Visual
    {
        public float rotatorDuration = 10;
        public float blinkDuration = 1;
        public TowerLevelElement[] towerLevels = [new()];

        /// <summary>The opacity of the arrows that show where units would go.</summary>
        public float arrowAlpha = 1;

        /// <summary>The lights that circle a tower at the edge of its range, for one level of the tower.</summary>
        public sealed class TowerLevelElement
        {
            public int count = 80;
            public float speed = 80;
            public float elementsSpeed = 3;
            public Vector2 elementRadius = new(16, 8);
        }
    }

    public sealed class Effects
    {
        public float bulletFirePointDistanceEffect = 10;
        public float visualBulletSpeed = 10;

        /// <summary>The largest horizontal distance by which a tower's decorative bullets miss its target.</summary>
        public float bulletRandomRange = 50;
        public float towerVisualAttackTime = 0.2f;
        public Layout layout = new();

        /// <summary>How the icons of lasting skill effects are arranged beside a building.</summary>
        public sealed class Layout
        {
            public float speed = 10;
            public float angle;
            public float radiusX;
            public float radiusY;
            public float startAngle;
            public Vector2 startPosition;
            public float maxAnglePerElement;
            public bool bothSided;
            public bool bothSidedSorted;
            public TextAnchor childAlignment;
        }
    }

    /// <summary>The marks that move along a route while a player gives an order.</summary>
    public sealed class RouteVisualizer
    {
        public Vector3 arrowScaleMain = new(20, 10, 1);
        public float pathPointDistance = 50;
        public float pathFadeDuration = 0.5f;
        public float pathPointOffset = 100;
    }
}
