using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.MapEditor;

/// <summary>The ways to a land of one's own.</summary>
public static class OwnLand
{
    /// <summary>Opens a land that can be played already and that nobody has seen yet, to be changed.</summary>
    /// <param name="playersCount">For two, if it doesn't matter.</param>
    public static void Begin(Pictures pictures, int playersCount)
        => NewLand.Find(playersCount, land => Open(pictures, Copy(land), isBeginning: true));

    /// <summary>Opens a map of the player. One of the game stays as it is: they get a copy of it.</summary>
    public static void Change(Pictures pictures, MapHeader map) => Open(pictures, IsOwn(map) ? map : Copy(map));

    public static bool IsOwn(MapHeader map) => map.mapId >= OwnMaps.FirstNumber && !NewLand.IsNew(map);

    private static void Open(Pictures pictures, MapHeader map, bool isBeginning = false)
        => WindowSystem.Show<EditorHUDScreen>(screen => screen.OnParametersPass(pictures, map, isBeginning));

    private static MapHeader Copy(MapHeader map)
    {
        var number = DatabaseManager.instance.TakeNumber();
        var copy = DataAsset.Instantiate(map);
        (copy.name, copy.id, copy.mapId, copy.multiplayer, copy.ignoreInCustom) = (OwnMaps.GetName(number), number, number, false, false);
        var title = Localization.Get(map.GetTitle());
        copy.title = NewLand.IsNew(map) ? title : Localization.Get("Editor|Copy", title);
        copy.description = "Land|Own"; // what was said of the land won't be true for long
        var data = map.mapData!()!;
        data.frontObjectSource = DataAsset.Instantiate(data.frontObjectSource!);
        data.frontObjectSource.name = ""; // it belongs to this map from now on
        data.bot.openings = new(); // they are those of the other buildings
        copy.mapData = () => data;
        return copy;
    }
}
