using System.Collections;
using KX;
using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Packs;
using VL2.UI;
using VL2.UI.Popups;
using VL2.Views.Ground;

namespace VL2.Matches;

/// <summary>Imports a map file that the player drops onto the window.</summary>
internal static class DroppedMapImport
{
    /// <param name="file">The path of the dropped file. Files without the extension of a map are ignored.</param>
    public static void Take(string file)
    {
        if (MapPack.HasExtension(file)) Coroutines.Run(Read(file));
    }

    /// <summary>Reads the file on another thread, because an unknown file can take long. A running match continues meanwhile.</summary>
    private static IEnumerator Read(string file)
    {
        var (ownMaps, home, isPlaying) = (DatabaseManager.instance.ownMaps, HomeScreen.current, WindowSystem.IsOpen<MatchScreen>());
        var number = ownMaps.ReserveNumber();
        if (!isPlaying) Loader.Show();
        var reading = new AsyncRequestOperation<MapHeader>(UntrustedWorkQueue.onMaps.Do(() =>
        {
            var map = ownMaps.ReadReceived(MapPack.Read(OwnMaps.ReadBytes(file)), number);
            return home == null ? map : LandPaintingCheck.Paint(home.pictures, map);
        }));
        while (!reading.IsDone) yield return null;
        Loader.Hide(() => Keep(file, reading));
    }

    private static void Keep(string file, AsyncRequestOperation<MapHeader> reading)
    {
        try
        {
            var map = reading.answer;
            if (!MapFolderAccess.TryAdd(() => DatabaseManager.instance.ownMaps.SaveReceived(map))) return;
            if (HomeScreen.current is { } home && !WindowSystem.IsOpen<MatchScreen>())
                WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(home.pictures, map));
        }
        catch (Exception error) // the file can be damaged in any way
        {
            Log.Warning($"{file} can't be used as a map: {error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Map|NotTaken"));
        }
    }
}
