using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Seasons.Scenes;

/// <summary>A village in all seasons, followed by villages of other races with the second look of their buildings.</summary>
internal sealed class VillagesScene : Node
{
    private const int Columns = 4;

    private static readonly Vector2 place = new(320, 180);

    private VillagesScene()
    {
        foreach (var season in DatabaseManager.GetFiltered<SeasonInfo>().OrderBy(season => season.order))
        {
            var village = AddVillage();
            village.SetOwner(level: 14, season.color);
            village.SetSeason(season.land);
        }
        foreach (var hero in HeroesManager.GetItems().DistinctBy(hero => hero.race).Skip(1))
            AddVillage().SetOwner(level: 14, hero, new() { clientId = hero.clientId, skinBuildingIndex = 1 });
    }

    private PlayerVillage AddVillage()
        => Add(new PlayerVillage { position = new(Children.Count % Columns * place.x, Children.Count / Columns * place.y), size = place });

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> Open() => [("stage/villages", _ => new VillagesScene())];
}

/// <summary>A fully grown village in a season, without anything in front of it.</summary>
internal sealed class VillageScene : Node
{
    private readonly PlayerVillage village = new();

    private VillageScene(string season)
    {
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
