namespace VL2.ServerApi;

public sealed class Error
{
    public ErrorCode code;

    /// <summary>Chooses a text of its own for the player.</summary>
    public string? key;
    public string? text;
    public string? obj;

    public override string ToString() => $"{code} {key} {text} {obj}";
}
