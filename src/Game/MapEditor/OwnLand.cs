using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.MapEditor;

/// <summary>The ways to a land of one's own.</summary>
public static class OwnLand
{
    /// <summary>Opens a land that can be played already, to be changed.</summary>
    public static void Begin(Pictures pictures) => Change(pictures, DatabaseManager.GetFiltered<MapHeader>(map => map.isForFreePlay).MinBy(map => map.mapId)!);

    /// <summary>Opens a map of the player. One of the game stays as it is: they get a copy of it.</summary>
    public static void Change(Pictures pictures, MapHeader map)
        => WindowSystem.Show<EditorHUDScreen>(screen => screen.OnParametersPass(pictures, IsOwn(map) ? map : Copy(map)));

    public static bool IsOwn(MapHeader map) => map.mapId >= OwnMaps.FirstNumber;

    private static MapHeader Copy(MapHeader map)
    {
        var number = DatabaseManager.instance.FindFreeNumber();
        var copy = DataAsset.Instantiate(map);
        (copy.name, copy.id, copy.mapId, copy.multiplayer) = ($"maps/own-{number}", number, number, false);
        copy.title = Localization.Get("Editor|Copy", Localization.Get(map.GetTitle()));
        var data = map.mapData!()!;
        data.frontObjectSource = DataAsset.Instantiate(data.frontObjectSource!);
        data.frontObjectSource.name = ""; // it belongs to this map from now on
        data.bot.openings = new(); // they are those of the other buildings
        copy.mapData = () => data;
        return copy;
    }
}
