namespace Stage.Windows.Components;

/// <summary>How a <see cref="TextComponent"/> writes a number.</summary>
public enum ValueFormat
{
    Number,

    /// <summary>A count of seconds, shown as a time: 1:05 or 2:03:20.</summary>
    Seconds,
}
