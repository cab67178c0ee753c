using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.Starter;

/// <summary>The village in the morning, and the game's name on its sign. Only when loading takes its time, also how far it has come.</summary>
public sealed partial class SplashScreen : LayoutWindow
{
    private readonly double start = Frame.RealTime;
    private TextComponent caption = null!;
    private ProgressComponent progress = null!;

    public SplashScreen() => showsAtOnce = true;

    /// <summary>Seconds until the player may want to know how far it has come.</summary>
    public double patience { get; set; } = 0.7;

    /// <param name="what">An empty key leaves what was said before.</param>
    public void Tell(LocalizationKey what, float howFar)
    {
        if (!what.IsNone()) caption.SetText(what);
        progress.AnimateTo(howFar);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        village.size = size;
        caption.active = progress.active = Frame.RealTime - start > patience;
    }
}
