namespace VL2.Profiles;

/// <summary>How an amount is written.</summary>
public enum OutputValueFormat : byte
{
    /// <summary>As is usual for the resource.</summary>
    Default,

    /// <summary>2,500</summary>
    Value,

    /// <summary>x3</summary>
    X,

    /// <summary>+3</summary>
    Sign,

    /// <summary>+3%</summary>
    SignPercent,

    /// <summary>3d</summary>
    Days,

    /// <summary>Only the name, which says it all: there is one thing of the kind.</summary>
    Title,

    /// <summary>The name, which has a place for the amount.</summary>
    TitleWithValue,
}
