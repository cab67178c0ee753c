using KX.Content;
using Stage.Texts;

namespace Stage.Windows.Components;

/// <summary>A number within a text. It may count up to its value.</summary>
internal sealed class CountingNumber
{
    private LocalizationKey format;
    private double from, to, goal;
    private float countedFor = float.PositiveInfinity;

    /// <summary>The number shown at the moment; null if the text has none.</summary>
    public double? shown { get; private set; }

    public bool isCounting => countedFor < Theme.countTime;

    /// <summary>Whether the text already shows this value or is counting up to it.</summary>
    public bool LeadsTo(double number, LocalizationKey format, double goal)
        => (number, format, goal) == (to, this.format, this.goal) && shown != null;

    /// <summary>Sets the number. Counting starts from the number shown before. If none was shown, the new number appears at once.</summary>
    public void Set(double number, LocalizationKey format, bool countUp, double goal)
    {
        (this.format, this.goal) = (format, goal);
        (from, to) = (shown ?? number, number);
        countedFor = countUp ? 0 : float.PositiveInfinity;
        shown = countUp ? from : number;
    }

    public void Forget() => (shown, countedFor) = (null, float.PositiveInfinity);

    public void Count(float seconds)
    {
        countedFor += seconds;
        var left = 1 - countedFor / Theme.countTime;
        shown = isCounting ? Math.Round(from + (to - from) * (1 - left * left), to % 1 == 0 ? 0 : 1) : to;
    }

    public string Write(ValueFormat kind)
    {
        var isTime = kind == ValueFormat.Seconds;
        object value = isTime ? TimeText.Write(shown!.Value) : shown!.Value;
        var text = !format.IsNone() ? Localization.Get(format) : isTime ? "{0}" : "{0:#,0.##}";
        return string.Format(Localization.numbers, text, value, goal);
    }
}
