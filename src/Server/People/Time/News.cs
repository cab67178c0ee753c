using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>Messages about rewards and new levels, each stored until the client confirms that the player has seen it.</summary>
public sealed class News
{
    public List<DropItemResponseTO> drops = [];
    public List<LevelUpDropTO> levelUps = [];

    /// <summary>The last number that was given to a message.</summary>
    public int lastId;

    [JsonIgnore] private IEnumerable<OwnNewsTO> all => [.. levelUps, .. drops];

    /// <summary>Gives a number to each message that has none.</summary>
    /// <returns>Whether there were new messages.</returns>
    public bool Number()
    {
        var before = lastId;
        foreach (var piece in all.Where(piece => piece.newsId == 0)) piece.newsId = ++lastId;
        return lastId > before;
    }

    /// <summary>Removes the messages that the player has seen. Those without a number were never sent, so nobody can have seen them.</summary>
    public void RemoveSeen(int[] seen)
    {
        drops.RemoveAll(WasSeen);
        levelUps.RemoveAll(WasSeen);

        bool WasSeen(OwnNewsTO piece) => piece.newsId > 0 && seen.Contains(piece.newsId);
    }
}
