using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Lets a lesson in the menus wait for some seconds. Whoever goes elsewhere meanwhile is left alone.</summary>
public sealed class TutorialMetaScreen : Container
{
    /// <summary>Seconds from which on players want to know how long they wait. Whoever reads for a moment only wonders about the clock.</summary>
    private const double LongWait = 10;

    private readonly MenuSignComponent words = new();
    private MenuSign? sign;
    private double secondsLeft;
    private Action? onDone;
    private LayoutWindow? place;

    public TutorialMetaScreen() => isOverlay = letsPointerThrough = true;

    public override bool isGuidance => true;

    public void OnParametersPass(MenuSign? sign, double seconds, Action onDone)
        => (this.sign, secondsLeft, this.onDone, place) = (sign, seconds, onDone, WindowSystem.Current);

    public override void OnInit()
    {
        base.OnInit();
        words.SetInfo(sign, secondsLeft >= LongWait ? () => secondsLeft : null);
    }

    protected override void BuildLayout(Ui ui) => ui.Root(new SignPlaceComponent(words)).Margin(Theme.gap);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (state != WindowState.Shown) return;
        secondsLeft -= elapsed;
        if (WindowSystem.Current != place) Hide();
        else if (secondsLeft <= 0)
        {
            Hide();
            onDone?.Invoke();
        }
    }
}
