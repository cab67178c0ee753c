using VL2.ServerApi;

namespace VL2.Profiles;

/// <summary>
/// Knows what has been heard since the start of the game: the server repeats all that has come by itself until the player has seen it.
/// </summary>
internal sealed class HeardNews
{
    private readonly HashSet<int> ids = [];

    /// <returns>Those that weren't known yet.</returns>
    public IEnumerable<T> Add<T>(T[]? news) where T : OwnNewsTO => (news ?? []).Where(piece => piece.newsId == 0 || ids.Add(piece.newsId));
}
