using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;

namespace VL2.MapEditor;

/// <summary>The ways to a land of one's own.</summary>
public static class OwnLand
{
    /// <summary>A larger number at the end of a name belongs to the name.</summary>
    private const int MostCopies = 1000;

    /// <summary>Opens a land that can be played already and that nobody has seen yet, to be changed.</summary>
    /// <param name="playersCount">How many players find room on the land: two, if it doesn't matter.</param>
    public static void Begin(Pictures pictures, int playersCount)
        => NewLand.Find(playersCount, land => Open(pictures, Copy(land), isBeginning: true));

    /// <summary>Opens a map of the player. One of the game stays as it is: they get a copy of it.</summary>
    public static void Change(Pictures pictures, MapHeader map) => Open(pictures, IsOwn(map) ? map : Copy(map));

    /// <summary>Opens another one like this map of the player, which lies among their own from now on.</summary>
    public static void Repeat(Pictures pictures, MapHeader map)
    {
        var copy = new EditedMap(Copy(map));
        copy.Save();
        Open(pictures, copy.state.header);
    }

    public static bool IsOwn(MapHeader map) => map.mapId >= OwnMaps.FirstNumber && !NewLand.IsNew(map);

    private static void Open(Pictures pictures, MapHeader map, bool isBeginning = false)
        => WindowSystem.Show<EditorHUDScreen>(screen => screen.OnParametersPass(pictures, map, isBeginning));

    private static MapHeader Copy(MapHeader map)
    {
        var number = DatabaseManager.instance.ownMaps.TakeNumber();
        var copy = DataAsset.Instantiate(map);
        copy.name = OwnMaps.GetName(number);
        copy.id = number;
        copy.mapId = number;
        copy.multiplayer = false;
        copy.ignoreInCustom = copy.tutorial = copy.isOnlyLesson = false;
        var title = Localization.Get(map.GetTitle());
        copy.title = NewLand.IsNew(map) ? title : IsOwn(map) ? FindNextTitle(title) : Localization.Get("Editor|Copy", title);
        copy.description = "Land|Own"; // what was said of the land won't be true for long
        var data = map.mapData!()!;
        data.frontObjectSource = DataAsset.Instantiate(data.frontObjectSource!);
        data.frontObjectSource.name = ""; // it belongs to this map from now on
        data.bot.openings = new(); // they are those of the other buildings
        copy.mapData = () => data;
        return copy;
    }

    /// <summary>The title of another land like this one: "Goose Hill" is followed by "Goose Hill 2".</summary>
    private static string FindNextTitle(string title)
    {
        var name = title.TrimEnd([.. "0123456789"]);
        var number = int.TryParse(title[name.Length..], out var last) && last < MostCopies ? last : 1;
        string next;
        do next = $"{name.TrimEnd()} {++number}";
        while (DatabaseManager.GetFiltered<MapHeader>(other => other.title == next).Length > 0);
        return next;
    }
}
