using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// What has happened by itself, and opens a window when the game hears of it. It is told until the game says that the player has seen it: a player
/// who closes the game before its window opens hears it at the next start.
/// </summary>
public sealed class News
{
    public List<DropItemResponseTO> drops = [];
    public List<LevelUpDropTO> levelUps = [];

    /// <summary>The last number that a piece of news has got.</summary>
    public int lastId;

    [JsonIgnore] private IEnumerable<OwnNewsTO> all => [.. levelUps, .. drops];

    /// <summary>Gives numbers to the news that have come since the game was last told of any.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Number()
    {
        var before = lastId;
        foreach (var piece in all.Where(piece => piece.newsId == 0)) piece.newsId = ++lastId;
        return lastId > before;
    }

    /// <summary>Throws away the news that the player has seen. What has no number yet was never told, so nobody can have seen it.</summary>
    public void Forget(int[] seen)
    {
        drops.RemoveAll(WasSeen);
        levelUps.RemoveAll(WasSeen);

        bool WasSeen(OwnNewsTO piece) => piece.newsId > 0 && seen.Contains(piece.newsId);
    }
}
