using KX.Engine;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    /// <summary>How near the pointer must come to a building to mean it.</summary>
    public sealed class Input
    {
        public float clickNearestThreshold = 300;
        public float targetNearestThreshold = 300;
        public float pointClickShifting = -50;
        public float touchNearestThreshold = 150;
        public float secondTouchNearestThreshold = 200;
        public float multiSelectThreshold = 80;
        public float multiselectTouchMaxDuration = 0.1f;
    }

    public sealed class AttackPanel
    {
        public float delayShowAttackPanel = 0.5f;
    }

    /// <summary>Draws a match smaller on machines that are too slow for it.</summary>
    public sealed class Performance
    {
        public Item[]? items;

        /// <summary>The seconds over which the frame rate is averaged before the items are tested again.</summary>
        public float checkTimer = 5;

        public struct Item
        {
            public bool checkPlatform;
            public RuntimePlatform platform;
            public bool checkDpi;
            public int dpiFrom;
            public int dpiTo;

            /// <summary>
            /// Whether it is for slow machines only. Where the player wants fewer than 60 pictures a second, fewer count as much.
            /// </summary>
            public bool checkFps;
            public int fromFps;
            public int toFps;
            public float screenSizeFactor;
        }
    }

    /// <summary>The music grows tense as long as one of the variants is reached in every respect.</summary>
    public sealed class Audio
    {
        public Item[] variants = [];

        public struct Item
        {
            public int unitsInGroups;
            public int groupsCount;
            public int pointsUnderAttack;

            /// <summary>How many units reach buildings of others at the same moment.</summary>
            public int unitsInside;
        }
    }
}
