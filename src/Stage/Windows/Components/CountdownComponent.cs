using KX.Content;
using Stage.Texts;

namespace Stage.Windows.Components;

/// <summary>The time that is left until something, which it asks for by itself. Below 0 there is no end, and nothing to read.</summary>
public class CountdownComponent : TextComponent
{
    private Func<double> secondsLeft = () => -1;
    private LocalizationKey around;
    private Action? onEnd;
    private long? shown;

    /// <param name="around">A text with a place for the time.</param>
    /// <param name="onEnd">Hears once that the time has run out before the player's eyes.</param>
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

    /// <summary>Writes the time that is left. Some countdowns have words for the end, or for when nothing runs.</summary>
    protected virtual void Write(long seconds)
    {
        if (seconds < 0) SetValue("");
        else if (around.IsNone()) SetValue(TimeText.Write(seconds));
        else SetText(around, TimeText.Write(seconds));
    }
}
