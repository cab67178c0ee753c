using KX.Engine;
using Stage.Texts;

namespace Stage.Windows.Components;

public enum ValueFormat
{
    Number,

    /// <summary>A count of seconds, shown as a time: 1:05 or 2:03:20.</summary>
    Seconds,
    Milliseconds,
}

// Numbers, which may count up to their value.
public partial class TextComponent
{
    /// <summary>Stands between two numbers, or for a number that isn't there.</summary>
    public const string Hyphen = "\u200a–\u200a";

    private string? numberFormat;
    private double? shownNumber;
    private double countFrom;
    private double countTo;
    private float countedFor = float.PositiveInfinity;

    /// <summary>How a number given as the value is written.</summary>
    public ValueFormat valueFormat { get; set; }

    /// <summary>Shows a number, within a text such as "x{0:0.#}" if one is given. Counting starts from the last number shown; the first stands at once.</summary>
    public void SetValue(double number, string? format = null, bool countUp = false)
    {
        if (countUp && number == countTo && shownNumber != null && format == numberFormat) return; // it is there, or on its way
        key = default;
        numberFormat = format;
        (countFrom, countTo) = (shownNumber ?? number, number);
        countedFor = countUp ? 0 : float.PositiveInfinity;
        WriteNumber(countUp ? countFrom : number);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (countedFor >= Theme.countTime) return;
        countedFor += Frame.UnscaledDeltaTime;
        var progress = Math.Min(1, countedFor / Theme.countTime);
        if (progress == 1) motion.Hop();
        WriteNumber(progress == 1 ? countTo : Math.Round(countFrom + (countTo - countFrom) * (1 - (1 - progress) * (1 - progress)), countTo % 1 == 0 ? 0 : 1));
    }

    private void ForgetNumber()
    {
        shownNumber = null;
        countedFor = float.PositiveInfinity;
    }

    private void WriteNumber(double number)
    {
        shownNumber = number;
        object value = valueFormat switch
        {
            ValueFormat.Seconds => TimeText(TimeSpan.FromSeconds(number)),
            ValueFormat.Milliseconds => TimeText(TimeSpan.FromMilliseconds(number)),
            _ => number,
        };
        Write(string.Format(Localization.numbers, numberFormat ?? (value is double ? "{0:#,0.##}" : "{0}"), value));
    }

    /// <summary>A time as players read it. Nobody counts the minutes of days.</summary>
    public static string TimeText(TimeSpan time) => time switch
    {
        { TotalDays: >= 1 } => Localization.Get("Time|Days", (int)time.TotalDays, time.Hours),
        { TotalHours: >= 1 } => time.ToString("h\\:mm\\:ss"),
        _ => time.ToString("m\\:ss"),
    };
}
