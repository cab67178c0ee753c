using KX.Engine;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    /// <summary>Settings for selecting buildings with the pointer.</summary>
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

    /// <summary>When to lower the graphics quality of a match, and by how much.</summary>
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
            /// Whether the item applies only from <see cref="fromFps"/> to <see cref="toFps"/>. For both, 60 stands for the highest frame rate that
            /// the screen and the player's settings allow.
            /// </summary>
            public bool checkFps;
            public int fromFps;
            public int toFps;
            public float screenSizeFactor;
        }
    }

    /// <summary>The music becomes more tense when a match reaches all values of one of the variants.</summary>
    public sealed class Audio
    {
        public Item[] variants = [];

        public struct Item
        {
            public int unitsInGroups;
            public int groupsCount;
            public int pointsUnderAttack;

            /// <summary>How many times buildings are hit within one frame.</summary>
            public int unitsInside;
        }
    }
}
