namespace VL2.Profiles;

/// <summary>How an amount is written.</summary>
public enum OutputValueFormat : byte
{
    /// <summary>As it is usual for the resource.</summary>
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

    /// <summary>There is only one, and its name says it all.</summary>
    Title,

    /// <summary>The name has a place for the amount.</summary>
    TitleWithValue,
}
