namespace VL2.ServerApi;

/// <summary>What the server's owner has changed of the game.</summary>
public sealed class ContentResponseTO : ModelTO
{
    /// <summary>Base64. None if all is as everywhere.</summary>
    [HoldsData] public string? pack;
}
