namespace VL2.ServerApi;

/// <summary>The server's own changes to the game's content.</summary>
public sealed class ContentResponseTO : ModelTO
{
    /// <summary>The changes in Base64; null for the original game.</summary>
    [NotTruncated] public string? pack;
}
