using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Seasons.Scenes;

/// <summary>All of a grown village in a season, without any board before it.</summary>
internal sealed class VillageScene : Node
{
    private readonly Countryside village = new();

    private VillageScene(string season)
    {
        DatabaseManager.LoadIfNeeded();
        var info = DatabaseManager.GetFilteredFirst<SeasonInfo>(info => info.name == season)!;
        Add(village).SetOwner(level: 14, info.color);
        village.SetSeason(info.land);
    }

    protected override void Update(float elapsed) => village.size = parent!.size;

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> FindAll()
        => from file in Directory.EnumerateFiles(ContentFolder.Of("data/seasons"))
           let season = Path.GetFileNameWithoutExtension(file)
           select ($"stage/village/{season}", (Func<Pictures, Node>)(_ => new VillageScene($"seasons/{season}")));
}
