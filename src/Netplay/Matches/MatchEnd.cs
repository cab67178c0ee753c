using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// What the match server says of a match that is over for the people here. It comes in two answers, in any order, or never: nobody should
/// wait for it for long.
/// </summary>
/// <param name="hasBook">It also writes down how the match has ended. One that only rewards takes the game at its word.</param>
public sealed class MatchEnd(bool hasBook = true)
{
    /// <summary>Comes with each of the two answers.</summary>
    public event Action? Changed;

    /// <summary>What the match has brought the first person here.</summary>
    public BattleDropTO? drop { get; private set; }

    /// <summary>How it stands in the server's book: that is what counts.</summary>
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
