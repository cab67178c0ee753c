using KX.Content;

namespace Stage.Windows;

// Movement and sound: short and springy, at rest within a quarter of a second.
public static partial class Theme
{
    public static float stiffness { get; set; } = 900;

    /// <summary>Below 1 things swing a little past their place.</summary>
    public static float damping { get; set; } = 0.55f;

    public static float pressedScale { get; set; } = 0.95f;
    public static float releasePush { get; set; } = 1.6f;
    public static float hopPush { get; set; } = 260;
    public static float appearScale { get; set; } = 0.9f;
    public static float appearDrop { get; set; } = 14;

    public static SoundId pressSound { get; set; } = "press";
    public static SoundId deniedSound { get; set; } = "denied";
}
