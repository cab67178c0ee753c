using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Seasons.Scenes;

/// <summary>The player's village in all seasons of a year.</summary>
internal sealed class VillagesScene : Node
{
    private const int Columns = 4;

    private static readonly Vector2 place = new(320, 180);

    private VillagesScene()
    {
        DatabaseManager.LoadIfNeeded();
        foreach (var (index, season) in DatabaseManager.GetFiltered<SeasonInfo>().OrderBy(season => season.order).Index())
        {
            var village = Add(new Countryside { position = new(index % Columns * place.x, index / Columns * place.y), size = place });
            village.SetOwner(level: 14, season.color);
            village.SetSeason(season.land);
        }
    }

    [GalleryScenes]
    public static IEnumerable<(string, Func<Pictures, Node>)> Open() => [("stage/villages", _ => new VillagesScene())];
}
