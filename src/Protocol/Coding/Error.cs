namespace VL2.ServerApi;

public sealed class Error
{
    public ErrorCode code;

    /// <summary>Chooses a text of its own for the player.</summary>
    public string? key;
    public string? text;

    /// <summary>More about it, as its code needs it: the address of a page, or a <see cref="MaintenanceData"/>.</summary>
    public string? obj;

    public override string ToString() => $"{code} {key} {text} {obj}";
}
