using KX.Content;

namespace Stage.Windows;

// Movements, timings and sounds.
public static partial class Theme
{
    public static float stiffness { get; set; } = 900;

    /// <summary>Below 1, animations overshoot a little.</summary>
    public static float damping { get; set; } = 0.55f;

    public static float pressedScale { get; set; } = 0.95f;
    public static float releasePush { get; set; } = 1.6f;

    /// <summary>How far a card rises while the mouse points at it.</summary>
    public static float cardLift { get; set; } = 5;

    public static float hopPush { get; set; } = 260;
    public static float appearScale { get; set; } = 0.9f;
    public static float appearDrop { get; set; } = 14;

    public static float scrollStiffness { get; set; } = 300;

    /// <summary>How far one notch of the wheel scrolls.</summary>
    public static float wheelStep { get; set; } = 110;

    /// <summary>Seconds in which a number counts up, or a bar fills.</summary>
    public static float countTime { get; set; } = 0.6f;

    /// <summary>Seconds to show and to hide a window.</summary>
    public static float showTime { get; set; } = 0.2f;
    public static float hideTime { get; set; } = 0.14f;

    /// <summary>Seconds that a player needs to notice something new. An earlier click can't be meant for it.</summary>
    public static float reactionTime { get; set; } = 0.4f;

    /// <summary>Seconds until a waiting indicator appears. Most responses arrive earlier, and the screen shouldn't flicker.</summary>
    public static float loaderDelay { get; set; } = 0.3f;

    public static SoundId pressSound { get; set; } = "press";
    public static SoundId backSound { get; set; } = "back";
    public static SoundId selectSound { get; set; } = "select";
    public static SoundId openSound { get; set; } = "open";
    public static SoundId closeSound { get; set; } = "close";
    public static SoundId dragSound { get; set; } = "drag";
    public static SoundId dropSound { get; set; } = "drop";
    public static SoundId deniedSound { get; set; } = "denied";
}
