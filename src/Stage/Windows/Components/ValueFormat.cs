namespace Stage.Windows.Components;

/// <summary>The format of a number set as the value of a text.</summary>
public enum ValueFormat
{
    Number,

    /// <summary>A count of seconds, shown as a time: 1:05 or 2:03:20.</summary>
    Seconds,
}
