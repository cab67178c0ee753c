namespace VL2.Profiles;

/// <summary>How an amount is written.</summary>
public enum OutputValueFormat : byte
{
    /// <summary>The default format of the resource.</summary>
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

    /// <summary>Only the name, without an amount.</summary>
    Title,

    /// <summary>The name, which contains the amount.</summary>
    TitleWithValue,
}
