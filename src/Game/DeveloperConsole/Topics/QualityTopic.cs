using KX.Engine;
using VL2.Managers;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Changes the graphics quality, the resolution and the frame rate.</summary>
[Topic("quality")]
internal sealed class QualityTopic
{
    [Command("Setup quality index")]
    public void Index(int value) => Screen.particleDensity = Settings.qualities[int.Clamp(value, 0, Settings.qualities.Count - 1)];

    [Command("Setup resolution")]
    public void Resolution(int width, int height, bool fullscreen)
    {
        Resize(width, height, fullscreen);
        UsersManager.instance.settings.fullscreen = fullscreen;
        UsersManager.instance.Save();
    }

    [Command("Setup resolution")]
    public void Resolution(int width, int height, bool fullscreen, int fps)
    {
        Resize(width, height, fullscreen);
        Application.targetFrameRate = int.Max(0, fps);
    }

    [Command("Use ONLY when your game can maintain 60 fps. If not, use Vs0_60 or Vs0_120, because your game will drop less frames then.")]
    public void Vs1() => Synchronise(true, 0);

    [Command("Use if you barely get 40 fps. It feels definitely better to have 30 consistent evenly spaced frames than 40 frames with varying "
        + "delays between them.")]
    public void Vs2() => Synchronise(true, Screen.refreshRate / 2);

    [Command("Does whatever the platform does")]
    public void Vs0_Default() => Synchronise(false, 0);

    [Command("Try this if you don't reach 60fps, it will look better than Vs1")]
    public void Vs0_60() => Synchronise(false, 60);

    [Command("Try this if you don't reach 60fps, it might look even better than Vs0_60. It looks like less frames are dropped, "
        + "i have no explanation, just try it yourself.")]
    public void Vs0_120() => Synchronise(false, 120);

    private static void Synchronise(bool waits, int frameRate) => (Screen.verticalSync, Application.targetFrameRate) = (waits, frameRate);

    /// <summary>Changes the resolution. The aspect ratio of the display is kept, so the width or height can become smaller than requested.</summary>
    private static void Resize(int width, int height, bool fullscreen)
    {
        var share = float.Min((float)width / Screen.displaySize.x, (float)height / Screen.displaySize.y);
        Screen.resolution = float.Clamp(share, Settings.scales[0], 1);
        Screen.isFullScreen = fullscreen;
    }
}
