using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.MapEditor;

/// <summary>Opens the player's own maps in the editor.</summary>
public static class EditorLauncher
{
    /// <summary>A number at the end of a title counts as the number of a copy if it is smaller than this.</summary>
    private const int MaxCopies = 1000;

    /// <summary>Generates a map and opens it in the editor.</summary>
    /// <param name="playersCount">The number of players; 0 stands for two.</param>
    public static void Begin(Pictures pictures, int playersCount)
        => BackgroundMapGenerator.Find(playersCount, map => Open(pictures, Copy(map), isBeginning: true));

    /// <summary>Opens a map in the editor, or a copy of it if it isn't the player's own.</summary>
    public static void Change(Pictures pictures, MapHeader map) => Open(pictures, IsOwn(map) ? map : Copy(map));

    /// <summary>Saves a copy of one of the player's maps, and opens it in the editor.</summary>
    public static void Repeat(Pictures pictures, MapHeader map)
    {
        var copy = new EditedMap(Copy(map));
        copy.Save();
        Open(pictures, copy.state.header);
    }

    public static bool IsOwn(MapHeader map) => map.mapId >= OwnMaps.FirstNumber && !BackgroundMapGenerator.IsNew(map);

    private static void Open(Pictures pictures, MapHeader map, bool isBeginning = false)
        => WindowSystem.Show<EditorHUDScreen>(screen => screen.OnParametersPass(pictures, map, isBeginning));

    private static MapHeader Copy(MapHeader map)
    {
        var number = DatabaseManager.instance.ownMaps.ReserveNumber();
        var copy = DataAsset.Instantiate(map);
        copy.name = OwnMaps.GetName(number);
        copy.id = number;
        copy.mapId = number;
        copy.multiplayer = false;
        copy.ignoreInCustom = copy.tutorial = copy.isOnlyLesson = false;
        var title = Localization.Get(map.GetTitle());
        copy.title = BackgroundMapGenerator.IsNew(map) ? title : IsOwn(map) ? FindNextTitle(title) : Localization.Get("Editor|Copy", title);
        copy.description = "Land|Own"; // the original description will soon be wrong
        var data = map.mapData!()!;
        data.frontObjectSource = DataAsset.Instantiate(data.frontObjectSource!);
        data.frontObjectSource.name = ""; // so that it is saved with the map instead of referring to a shared record
        data.bot.openings = new(); // they depend on the original buildings
        copy.mapData = () => data;
        return copy;
    }

    /// <summary>Returns a free title for a copy: "Goose Hill" becomes "Goose Hill 2".</summary>
    private static string FindNextTitle(string title)
    {
        var name = title.TrimEnd([.. "0123456789"]);
        if (!int.TryParse(title[name.Length..], out var number) || number >= MaxCopies) (name, number) = (title, 1); // such as a year
        string next;
        do next = $"{name.TrimEnd()} {++number}".TrimStart();
        while (DatabaseManager.GetFiltered<MapHeader>(other => other.title == next).Length > 0);
        return next;
    }
}
