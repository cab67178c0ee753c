using KX.Engine;

namespace VL2.Database;

public sealed partial class BattleParametersInfo
{
    /// <summary>The distances from a building within which the pointer selects it.</summary>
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

    /// <summary>Lowers the graphics quality of matches on machines that are too slow.</summary>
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
            /// Whether the item applies only in a range of frame rates, to reach slow machines. In this range, 60 stands for the highest rate that
            /// the screen and the player's settings allow.
            /// </summary>
            public bool checkFps;
            public int fromFps;
            public int toFps;
            public float screenSizeFactor;
        }
    }

    /// <summary>When the music becomes more tense: a match has to reach all values of one of the variants.</summary>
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
