using VL2.Gameplay;

namespace VL2.ServerApi;

/// <summary>
/// The match is over for a player, as their client has seen it. What it brings depends on what the server itself has found, not on this.
/// </summary>
public sealed class BattleResultsTO : ModelTO
{
    public Battle.Results.LocalStatus localStatus;
    public Battle.Results.DefeatStatus defeatStatus;

    /// <summary>The tick that the client had come to.</summary>
    public long tick;
}
