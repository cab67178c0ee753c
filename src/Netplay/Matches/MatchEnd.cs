using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// The match server's response to the end of a match. It comes in two messages, in any order, or never: don't wait for it for long.
/// </summary>
/// <param name="hasBook">Whether the server also records the result. If it only gives rewards, the result calculated by the game counts.</param>
public sealed class MatchEnd(bool hasBook = true)
{
    /// <summary>Raised for each of the two messages.</summary>
    public event Action? Changed;

    /// <summary>The rewards of the first player at this machine.</summary>
    public BattleDropTO? drop { get; private set; }

    /// <summary>The match as the server has recorded it. Its result is the valid one.</summary>
    public HistoryListTO.HistoryItem? match { get; private set; }

    public bool isComplete => drop != null && (match != null || !hasBook);

    public void Hear(BattleDropTO answer)
    {
        drop = answer;
        Changed?.Invoke();
    }

    public void Hear(HistoryListTO.HistoryItem answer)
    {
        match = answer;
        Changed?.Invoke();
    }
}
