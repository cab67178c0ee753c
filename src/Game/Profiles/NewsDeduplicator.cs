using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>Filters out news that the game has already received. The server repeats news until the player has seen them.</summary>
internal sealed class NewsDeduplicator
{
    private readonly HashSet<int> ids = [];

    /// <param name="unseen">The list to which news are added if the game hasn't received them before.</param>
    /// <returns>Whether anything was added.</returns>
    public bool Add<T>(T[]? news, List<T> unseen) where T : OwnNewsTO
    {
        var before = unseen.Count;
        unseen.AddRange((news ?? []).Where(piece => piece.newsId == 0 || ids.Add(piece.newsId)));
        return unseen.Count > before;
    }
}
