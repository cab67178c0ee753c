using VL2.Managers.Multiplayer;

namespace VL2.ServerApi;

/// <summary>A match as it can be played again.</summary>
public sealed class GameHistoryTO : ModelTO
{
    /// <summary>All commands, each as Base64 text, in any order.</summary>
    public string[]? list;

    /// <summary>Who played where, and by which rules: all that the match was made from.</summary>
    public Matching.Result? match;

    /// <summary>So many were played.</summary>
    public long ticks;
}
