using KX.Content;
using Stage.Texts;

namespace Stage.Windows.Components;

/// <summary>Shows the time left until something happens, and updates itself. Shows nothing if the time is negative.</summary>
public class CountdownComponent : TextComponent
{
    private Func<double> secondsLeft = () => -1;
    private LocalizationKey around;
    private Action? onEnd;
    private long? shown;

    /// <param name="around">A text with a placeholder for the time.</param>
    /// <param name="onEnd">Called when the shown time reaches 0.</param>
    public void SetTime(Func<double> secondsLeft, LocalizationKey around = default, Action? onEnd = null)
    {
        (this.secondsLeft, this.around, this.onEnd, shown) = (secondsLeft, around, onEnd, null);
        Show();
    }

    public override void OnLocalizationChanged()
    {
        base.OnLocalizationChanged();
        shown = null;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        Show();
    }

    private void Show()
    {
        var seconds = (long)double.Ceiling(secondsLeft());
        if (seconds == shown) return;
        var hasEnded = shown > 0 && seconds <= 0;
        shown = seconds;
        Write(seconds);
        if (hasEnded) onEnd?.Invoke();
    }

    /// <summary>Shows the remaining time. Override this to show other texts, for example at the end.</summary>
    protected virtual void Write(long seconds)
    {
        if (seconds < 0) SetValue("");
        else if (around.IsNone()) SetValue(TimeText.Write(seconds));
        else SetText(around, TimeText.Write(seconds));
    }
}
