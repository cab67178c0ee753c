using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.MapEditor.Generator;
using VL2.Views.Ground;

namespace VL2.MapEditor;

/// <summary>Generates random maps on another thread, while the player waits for a moment.</summary>
public static class BackgroundMapGenerator
{
    /// <summary>Whether a map was generated. Generated maps are lost when the game ends, unless the player saves a copy.</summary>
    public static bool IsNew(MapHeader map) => map.mapId >= MapGenerator.FirstNumber;

    /// <param name="playersCount">The number of players, from two to four.</param>
    public static void Find(int playersCount, Action<MapHeader> callback)
        => Coroutines.Run(Make(int.Clamp(playersCount, 2, MapHeader.MaxPlayersPerScreen), callback));

    private static IEnumerator Make(int playersCount, Action<MapHeader> callback)
    {
        Loader.Show();
        var seed = GlobalRandom.Range(1, int.MaxValue);
        var work = new AsyncRequestOperation<MapHeader>(Task.Run(() => MapGenerator.Generate(seed, playersCount)));
        yield return work.WaitActive();
        LandPaintingCheck.Skip(work.answer);
        DatabaseManager.instance.packs.Remember(work.answer); // so that matches find the map
        Loader.Hide(() => callback(work.answer));
    }
}
