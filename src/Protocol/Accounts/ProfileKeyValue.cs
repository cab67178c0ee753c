namespace VL2.ServerApi;

/// <summary>One key with a text value.</summary>
public sealed class ProfileKeyValue : ModelTO
{
    public string? key;
    public string? value;
}
