using KX.Content;
using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Online;

namespace VL2.Starter;

/// <summary>
/// The village in the morning, and the game's name on its sign. Only when loading takes its time, also how far it has come; and when that is the
/// fault of somebody else's server, the way home.
/// </summary>
public sealed partial class SplashScreen : LayoutWindow
{
    /// <summary>How many times wider than the screen the land is, so that the mill stands beside the sign.</summary>
    private const float ShownLand = 1.23f;

    private readonly double start = Frame.RealTime;
    private TextComponent caption = null!;
    private ProgressComponent progress = null!;
    private ButtonComponent home = null!;

    public SplashScreen() => showsAtOnce = true;

    /// <summary>Seconds until the player may want to know how far the game has come.</summary>
    public double patience { get; set; } = 0.7;

    /// <summary>Seconds until whoever wants to play elsewhere may have had enough of waiting.</summary>
    public double patienceAway { get; set; } = 4;

    /// <param name="what">What the game does now. An empty key leaves what was said before.</param>
    public void Tell(LocalizationKey what, float howFar)
    {
        if (!what.IsNone()) caption.SetText(what);
        progress.AnimateTo(howFar);
    }

    public override void OnInit()
    {
        base.OnInit();
        home.SetCallback(HomeOffer.PlayHere);
        home.active = false;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        village.size = new(size.x * ShownLand, size.y);
        home.active = Frame.RealTime - start > patienceAway;
        caption.active = Frame.RealTime - start > patience;
        progress.active = caption.active && !home.active; // there is room for one of them, and then the bar has stood still for long
    }
}
