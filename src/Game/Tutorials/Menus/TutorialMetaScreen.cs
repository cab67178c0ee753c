using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>The window of a lesson's step that waits for some seconds. It closes if the player opens another page.</summary>
public sealed class TutorialMetaScreen : Container
{
    /// <summary>The minimum waiting time in seconds for which the countdown is shown. For shorter times it would only distract.</summary>
    private const double LongWait = 10;

    private readonly MenuLessonTextComponent words = new();
    private MenuLessonText? sign;
    private double secondsLeft;
    private Action? onDone;
    private LayoutWindow? place;

    public TutorialMetaScreen() => isOverlay = letsPointerThrough = true;

    public override bool isGuidance => true;

    public void OnParametersPass(MenuLessonText? sign, double seconds, Action onDone)
        => (this.sign, secondsLeft, this.onDone, place) = (sign, seconds, onDone, WindowSystem.Current);

    public override void OnInit()
    {
        base.OnInit();
        words.SetInfo(sign, secondsLeft >= LongWait ? () => secondsLeft : null);
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Root(new MenuLessonTextPlacement(words)).Margin(Theme.gap);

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
