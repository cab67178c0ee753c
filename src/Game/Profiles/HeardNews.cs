using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Knows what has been heard since the start of the game: the server repeats all that has come by itself until the player has seen it.
/// </summary>
internal sealed class HeardNews
{
    private readonly HashSet<int> ids = [];

    /// <param name="unseen">The list to which news are added that weren't known yet.</param>
    /// <returns>Whether there were any.</returns>
    public bool Add<T>(T[]? news, List<T> unseen) where T : OwnNewsTO
    {
        var before = unseen.Count;
        unseen.AddRange((news ?? []).Where(piece => piece.newsId == 0 || ids.Add(piece.newsId)));
        return unseen.Count > before;
    }
}
