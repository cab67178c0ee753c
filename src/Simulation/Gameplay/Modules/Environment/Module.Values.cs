using KX;

namespace VL2.Gameplay.Modules.Environment;

public partial class Module
{
    public enum PuddlesState
    {
        /// <summary>It rains.</summary>
        Filling,

        /// <summary>It rains, and no more water fits in.</summary>
        Wet,
        Drying,
        Dry,
    }

    public enum SnowState
    {
        Clear,
        Snowfall,
    }

    /// <summary>Of a snowstorm or a thunderstorm.</summary>
    public enum StormState
    {
        Blowing,
        Calm,
    }

    /// <summary>The weather of this moment. A timer says how far the present state has come, from 0 to 1.</summary>
    public struct Values
    {
        public PuddlesState puddlesState;

        /// <summary>How full they are, from 0 to 1, or a little beyond.</summary>
        public float puddlesValue;
        public float rainWaitTimer;
        public SnowState snowState;
        public float snowWaitTimer;

        /// <summary>The seconds that this snowfall lasts.</summary>
        public float snowFillTime;
        public StormState blizzardState;
        public float blizzardWaitTimer;
        public StormState lightningState;
        public float lightningWaitTimer;

        /// <summary>Until lightning may strike again.</summary>
        public float lightningKillTimer;

        /// <summary>The last lightning struck here, at this tick; 0 before the first.</summary>
        public Vector2 lightningPosition;
        public int lightningTick;
        public Wind.Values wind;
    }
}
