using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Whole matches between computer players, one on each map.</summary>
internal static class MatchScenes
{
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from file in Directory.EnumerateFiles(ContentFolder.Of("data/maps"), "*.json")
           let map = Path.GetFileNameWithoutExtension(file)
           select ($"battle/{map}", (Func<Pictures, Node>)(pictures => Open(pictures, MapScenes.Find(map))));

    public static Node Open(Pictures pictures, MapHeader map)
    {
        var parameters = new Matching.Parameters { emulator = true, mapId = map.mapId };
        var setup = MatchMaker.Create(map, MatchMaker.Seat(map, 1, parameters), parameters);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(pictures, setup));
        return new Land();
    }
}
