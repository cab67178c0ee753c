using KX.Engine;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Packs;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>A map that somebody has given to the player as a file. Whoever drops it onto the window has it.</summary>
internal static class GivenMap
{
    /// <param name="file">Others are left to whoever wants them, such as pictures.</param>
    public static void Take(string file)
    {
        if (Path.GetExtension(file) != MapPack.Ending) return;
        try
        {
            var map = DatabaseManager.instance.Keep(MapPack.Read(OwnMaps.ReadBytes(file)));
            if (HomeScreen.current is { } home && !WindowSystem.IsOpen<MatchScreen>())
                WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(home.pictures, map));
        }
        catch (Exception error) when (error is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{file} is no map for this game: {error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Map|NotTaken"));
        }
    }
}
