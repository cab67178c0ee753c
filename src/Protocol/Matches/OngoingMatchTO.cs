using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>The player's match goes on without them, as when their game was killed. They can come back into it.</summary>
public sealed class OngoingMatchTO : ModelTO
{
    public Matching.Result match = new();

    /// <summary>In milliseconds. After that they have lost it.</summary>
    public long timeToReturn;
}
