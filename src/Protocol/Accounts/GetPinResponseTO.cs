namespace VL2.ServerApi;

/// <summary>A code by which the player can be fetched to another machine.</summary>
public sealed class GetPinResponseTO : ModelTO
{
    public string? code;
}
