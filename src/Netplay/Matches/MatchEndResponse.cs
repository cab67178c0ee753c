using VL2.ServerApi;

namespace VL2.Managers.Multiplayer;

/// <summary>
/// The server's response to the end of a match, in up to two messages. They come in any order, or never, so don't wait for them for long.
/// </summary>
/// <param name="hasBook">Whether the response also contains the recorded match. For campaign battles it doesn't.</param>
public sealed class MatchEndResponse(bool hasBook = true)
{
    /// <summary>Raised for each of the two messages.</summary>
    public event Action? Changed;

    /// <summary>The rewards of the first player at this machine.</summary>
    public BattleDropTO? drop { get; private set; }

    /// <summary>The match as the server has recorded it. Its result is the valid one.</summary>
    public HistoryListTO.HistoryItem? match { get; private set; }

    public bool isComplete => drop != null && (match != null || !hasBook);

    public void Handle(BattleDropTO answer)
    {
        drop = answer;
        Changed?.Invoke();
    }

    public void Handle(HistoryListTO.HistoryItem answer)
    {
        match = answer;
        Changed?.Invoke();
    }
}
