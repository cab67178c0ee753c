using System.Text.Json.Serialization;
using VL2.ServerApi;

namespace Server.People;

/// <summary>What has happened by itself, and opens a window when the game hears of it. It is told once.</summary>
public sealed class News
{
    public List<DropItemResponseTO> drops = [];
    public List<LevelUpDropTO> levelUps = [];

    [JsonIgnore] public bool isEmpty => drops.Count + levelUps.Count == 0;

    public News Add(News others)
    {
        drops.AddRange(others.drops);
        levelUps.AddRange(others.levelUps);
        return this;
    }
}
