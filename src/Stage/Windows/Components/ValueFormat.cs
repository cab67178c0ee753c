namespace Stage.Windows.Components;

/// <summary>How a number given as the value of a text is written.</summary>
public enum ValueFormat
{
    Number,

    /// <summary>A count of seconds, shown as a time: 1:05 or 2:03:20.</summary>
    Seconds,
}
