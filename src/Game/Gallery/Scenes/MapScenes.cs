using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers;
using VL2.Matches;
using VL2.UI.Popups;
using VL2.Views.Ground;

namespace VL2.Gallery.Scenes;

/// <summary>Pictures of all maps, and the screens on which players choose a map and prepare a match.</summary>
internal static class MapScenes
{
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> All()
        => from map in FindNames()
           select ($"map/{map}", (Func<Pictures, Node>)(pictures => new MapPicture(pictures, Find(map), isWhole: true)));

    /// <summary>
    /// The same map in the other season of each landscape in the map editor: summer for snowy landscapes, and winter for all others.
    /// </summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> FindSeasons()
        => from file in Directory.EnumerateFiles(ContentFolder.Of("data/scenery/styles"))
           let style = Path.GetFileNameWithoutExtension(file)
           where style.StartsWith("winter-") || style.StartsWith("summer-")
           select ($"season/{style}", (Func<Pictures, Node>)(pictures => OpenIn(pictures, $"scenery/styles/{style}")));

    private static MapPicture OpenIn(Pictures pictures, string style)
    {
        var header = DataAsset.Instantiate(Find("two-fords"));
        var map = header.mapData!()!;
        var looks = DatabaseManager.GetSource(database => database.countries)!.Select(landStyle => ((GroundStyle)landStyle.style).otherSeason!);
        map.frontObjectSource = ((MapScenery)map.frontObjectSource!).In(looks.First(look => look.name == style));
        header.mapData = () => map;
        return new MapPicture(pictures, header);
    }

    /// <summary>The names of all maps. The name of a map in a subfolder includes the folder, such as "valley/toad-pond".</summary>
    public static IEnumerable<string> FindNames()
    {
        var folder = ContentFolder.Of("data/maps");
        return from file in Directory.EnumerateFiles(folder, "*.json", SearchOption.AllDirectories)
               select Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
    }

    [GalleryScene("screens/maps")]
    public static Node OpenList(Pictures pictures)
    {
        AccountScenes.SignIn();
        WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures));
        return new SceneBackground();
    }

    /// <summary>An offline icon is shown over everything while the server can't be reached.</summary>
    [GalleryScene("screens/maps-offline")]
    public static Node OpenListWithoutServer(Pictures pictures)
    {
        var land = OpenList(pictures);
        WindowSystem.Show<NoInternetScreen>(screen => screen.OnParametersPass(locked: false));
        return land;
    }

    [GalleryScene("screens/maps-won")]
    public static Node OpenWonList(Pictures pictures) => ShowToWinner(() => OpenList(pictures));

    [GalleryScene("screens/map-won")]
    public static Node OpenWonMap(Pictures pictures) => ShowToWinner(() =>
    {
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, Find("two-fords")));
        return new SceneBackground();
    });

    /// <summary>Maps with one win condition, with several to choose from, and for eight players.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenMap()
        => from scene in new[] { (name: "screens/map", map: "frozen-ring"), (name: "screens/map-rules", map: "crown-hill"),
            (name: "screens/map-eight", map: "eight-lanterns") }
           select (scene.name, (Func<Pictures, Node>)(pictures =>
           {
               WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, Find(scene.map)));
               return new SceneBackground();
           }));

    /// <summary>The player's own map, in which a route is missing.</summary>
    [GalleryScene("screens/map-unfinished")]
    public static Node OpenUnfinished(Pictures pictures)
    {
        var map = DataAsset.Instantiate(Find("two-fords"));
        var data = map.mapData!()!;
        data.routes.list.RemoveAll(road => road.pointFromId == 1 || road.pointToId == 1);
        (map.mapId, map.mapData, map.error) = (OwnMaps.FirstNumber + 1, () => data, "No route joins the points 0 and 1");
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, map));
        return new SceneBackground();
    }

    /// <summary>The map screen for players who prefer teams.</summary>
    [GalleryScene("screens/map-teams")]
    public static Node OpenTeams(Pictures pictures)
    {
        var usual = MatchOptions.inTeams;
        MatchOptions.inTeams = true;
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, Find("market-cross")));
        MatchOptions.inTeams = usual;
        return new SceneBackground();
    }

    [GalleryScene("screens/map-options")]
    public static Node OpenOptions(Pictures pictures)
    {
        WindowSystem.Show<MatchOptionsScreen>(screen =>
            screen.OnParametersPass(Find("two-fords"), OptionalRule.all, new(Find("two-fords")) { mapWeather = MapWeather.Rain }, _ => { }));
        return new MapPicture(pictures, Find("two-fords"));
    }

    /// <summary>Opens a scene for a player who has already won on some maps.</summary>
    public static Node ShowToWinner(Func<Node> open)
    {
        var own = FinishedMatches.instance.mapVictories;
        var maps = FinishedMatches.instance.mapVictories = new(new());
        maps.Add(1, AIComplexity.Easy, 754);
        maps.Add(1, AIComplexity.Hard, 1083);
        maps.Add(2, AIComplexity.Expert, 312);
        maps.Add(3, AIComplexity.Normal, 4021);
        var scene = open();
        FinishedMatches.instance.mapVictories = own;
        return scene;
    }

    /// <summary>The map screen for two and four people on one machine.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenForFriends()
        => from guests in new[] { 1, 3 }
           select ($"screens/map-friends/{guests + 1}", (Func<Pictures, Node>)(pictures =>
           {
               var friends = new SampleLocalPlayers(guests);
               friends.Add(OpenTeams(pictures));
               return friends;
           }));

    /// <summary>A map for two players, which is too small for three friends.</summary>
    [GalleryScene("screens/map-friends/too-many")]
    public static Node OpenForTooMany(Pictures pictures)
    {
        var friends = new SampleLocalPlayers(2);
        WindowSystem.Show<MapScreen>(screen => screen.OnParametersPass(pictures, Find("two-fords")));
        friends.Add(new SceneBackground());
        return friends;
    }

    /// <summary>Friends choose their heroes.</summary>
    [GalleryScene("screens/map-heroes")]
    public static Node ChooseWithFriends(Pictures pictures) => ChooseHeroes(pictures, new SampleLocalPlayers(3));

    /// <summary>The others wait for a player whose gamepad is disconnected.</summary>
    [GalleryScene("screens/map-heroes/unplugged")]
    public static Node ChooseWithoutGamepad(Pictures pictures)
    {
        var friends = new SampleLocalPlayers(3);
        LocalPlayers.Leave(LocalPlayers.guests[^1]);
        LocalPlayers.Join(Pad.AddPlaceholder());
        return ChooseHeroes(pictures, friends);
    }

    private static SampleLocalPlayers ChooseHeroes(Pictures pictures, SampleLocalPlayers friends)
    {
        friends.Add(OpenTeams(pictures));
        WindowSystem.Find<MapScreen>()!.GetNavigationDefault()!.OnSubmit();
        return friends;
    }

    public static MapHeader Find(string name)
    {
        DatabaseManager.LoadIfNeeded();
        return DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == $"maps/{name}")!;
    }
}
