namespace VL2.ServerApi;

/// <summary>Somebody wants to watch a match that others play.</summary>
public sealed class SpectateTO : ModelTO
{
    /// <summary>0 if only a player is known.</summary>
    public long roomId;

    /// <summary>Somebody who plays in it.</summary>
    public long userId;
}
