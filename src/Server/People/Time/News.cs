using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>
/// What has happened by itself, and opens a window when the game hears of it. It is told until the game says that the player has seen it: who closes
/// the game before its window opens hears it at the next start.
/// </summary>
public sealed class News
{
    public List<DropItemResponseTO> drops = [];
    public List<LevelUpDropTO> levelUps = [];

    /// <summary>The last number that one of them has got.</summary>
    public int lastId;

    [JsonIgnore] private IEnumerable<OwnNewsTO> all => [.. levelUps, .. drops];

    /// <summary>Numbers those that have come since it was told last.</summary>
    /// <returns>Whether there were any.</returns>
    public bool Number()
    {
        var before = lastId;
        foreach (var piece in all.Where(piece => piece.newsId == 0)) piece.newsId = ++lastId;
        return lastId > before;
    }

    /// <summary>Whatever has no number yet was never told, so nobody can have seen it.</summary>
    public void Forget(int[] seen)
    {
        drops.RemoveAll(WasSeen);
        levelUps.RemoveAll(WasSeen);

        bool WasSeen(OwnNewsTO piece) => piece.newsId > 0 && seen.Contains(piece.newsId);
    }
}
