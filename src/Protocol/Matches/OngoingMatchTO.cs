using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>A running match to which the player can return, for example after a crash of the game.</summary>
public sealed class OngoingMatchTO : ModelTO
{
    public Matching.Result match = new();

    /// <summary>How many milliseconds the player has left to return before losing the match.</summary>
    public long timeToReturn;
}
