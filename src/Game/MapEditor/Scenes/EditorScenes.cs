/*
 * Sets up the map editor in fixed states for the gallery. Simple scenes call Open, or a scene
 * based on it, and then operate the EditorHUDScreen as a user would. Scenes with an altered map
 * first instantiate the header, change the map, let mapData return it and only then launch the
 * editor. The HUD is looked up through WindowSystem, so the launch has to come before any
 * selection or press. Building indices and button positions are fixed numbers that depend on the
 * chosen map and on the layout of the panels.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.MapEditor.Panels;
using VL2.MapEditor.Record;
using VL2.MapEditor.Terrain;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.MapEditor.Scenes;

internal static class EditorScenes
{
    [GalleryScene("screens/editor")]
    public static Node Open(Pictures pictures)
    {
        EditorLauncher.Change(pictures, Find());
        return new SceneBackground();
    }

    /// <summary>
    /// The scenes need a record of this name, and the building indices used in them refer to its
    /// map.
    /// </summary>
    private static MapHeader Find() => DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!;

    /// <summary>A building is selected.</summary>
    [GalleryScene("screens/editor-chosen")]
    public static Node Choose(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<EditorHUDScreen>()!.Choose(4);
        return land;
    }

    /// <summary>The second page of the building's panel.</summary>
    [GalleryScene("screens/editor-details")]
    public static Node ShowDetails(Pictures pictures)
    {
        var land = Choose(pictures);
        // The last button is the one that switches pages, because SelectionPanelComponent adds it
        // last, in its last group. A button added after it would be pressed here instead.
        WindowSystem.Find<EditorHUDScreen>()!.FindInChildren<SelectionPanelComponent>()!.FindAllInChildren<ButtonComponent>().Last().OnClick();
        return land;
    }

    [GalleryScene("screens/editor-whole")]
    public static Node ShowWholeMap(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<EditorHUDScreen>()!.ShowWholeMap();
        return land;
    }

    /// <summary>The river is selected, with its corners.</summary>
    [GalleryScene("screens/editor-corners")]
    public static Node ChooseWater(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<EditorHUDScreen>()!.ChooseFirst("Water");
        return land;
    }

    /// <summary>A wall is selected.</summary>
    [GalleryScene("screens/editor-wall")]
    public static Node ChooseWall(Pictures pictures)
    {
        // The scene works on its own instance, so that setting mapData below doesn't alter the
        // record in the database.
        var header = DataAsset.Instantiate(Find());
        var map = header.mapData!()!;
        TerrainAdditions.AddWall(map, new(-260, -250), Symmetry.Find(map));
        // From here on each call returns this same changed object, so the editor gets the map with
        // the wall.
        header.mapData = () => map;
        EditorLauncher.Change(pictures, header);
        WindowSystem.Find<EditorHUDScreen>()!.ChooseFirst("Wall");
        return new SceneBackground();
    }

    /// <summary>A map with all decorations, and with a beacon and a throne.</summary>
    [GalleryScene("screens/editor-ornaments")]
    public static Node PutOrnaments(Pictures pictures)
    {
        var header = DataAsset.Instantiate(Find());
        var map = header.mapData!()!;
        // Replaced by its own instance before AddThing runs, so that changes to it stay within
        // this scene.
        map.frontObjectSource = DataAsset.Instantiate(map.frontObjectSource!);
        // Places the ornaments in a row, 110 apart: the first at x = -600, the second at -490, the
        // seventh at 60.
        foreach (var (i, ornament) in DatabaseManager.GetFilteredFirst<OrnamentsInfo>()!.items.Index())
            TerrainAdditions.AddThing(map, new(-600 + 110 * i, -60), ornament.thing, Symmetry.Find(map));
        map.points.list[1].isDominationPoint = true;
        map.points.list[7].isKingOfTheHillPoint = true;
        header.mapData = () => map;
        EditorLauncher.Change(pictures, header);
        var palette = WindowSystem.Find<EditorHUDScreen>()!.FindInChildren<PaletteComponent>()!;
        // Presses three times, for side 1, 2 and 3. The button is looked up again each time, as
        // turning a page may change the palette's children.
        for (var side = 1; side < 4; side++) palette.FindAllInChildren<ButtonComponent>().Last().OnClick(); // turns to the page with the decorations
        return new SceneBackground();
    }

    /// <summary>A map with mud, a hideout, and mirrored roads that both lead through the river.</summary>
    [GalleryScene("screens/editor-drawn")]
    public static Node Draw(Pictures pictures)
    {
        var header = DataAsset.Instantiate(Find());
        var map = header.mapData!()!;
        // Found once before the first stroke, so the same symmetry applies to all three, whatever
        // the earlier ones add to the map.
        var symmetry = Symmetry.Find(map);
        Draw(TerrainType.Mud, [new(-950, -350), new(-720, -180), new(-420, -180)]);
        Draw(TerrainType.Shade, StrokeConverter.Ring(new(-420, 160)));
        // The road's ends are read from buildings 5 and 8, so it still meets them if they are
        // moved in the map.
        Draw(TerrainType.Road, [map.points.list[5].position, new(-100, 130), new(130, 130), map.points.list[8].position]);
        header.mapData = () => map;
        EditorLauncher.Change(pictures, header);
        return new SceneBackground();

        void Draw(TerrainType kind, Vector2[] stroke) => TerrainAdditions.Add(map, kind, StrokeConverter.Shape(stroke, kind, symmetry));
    }

    /// <summary>The palette's page with roads, walls, burrows and graveyards.</summary>
    [GalleryScene("screens/editor-ways")]
    public static Node ShowWays(Pictures pictures)
    {
        var land = Open(pictures);
        // One press goes one page on from the page that the palette opens with; PutOrnaments
        // presses three times to get further.
        WindowSystem.Find<EditorHUDScreen>()!.FindInChildren<PaletteComponent>()!.FindAllInChildren<ButtonComponent>().Last().OnClick();
        return land;
    }

    /// <summary>Two complete burrows and one that lacks its second door. The graveyard is selected.</summary>
    [GalleryScene("screens/editor-burrows")]
    public static Node PutBurrows(Pictures pictures)
    {
        var header = DataAsset.Instantiate(Find());
        var map = header.mapData!()!;
        // Each pair is a building's index and its burrow: 1 and 2 share burrow 0, 7 and 8 share
        // burrow 1, and 9 is alone in burrow 2.
        foreach (var (door, burrow) in new[] { (1, 0), (2, 0), (7, 1), (8, 1), (9, 2) })
            (map.points.list[door].startType, map.points.list[door].caveGroup) = (PointType.Cave, burrow);
        map.points.list[4].startType = PointType.Graveyard;
        // Follows the change of type, because it is given only the map and has to find the
        // graveyard there.
        Graveyard.SetRoom(map);
        header.mapData = () => map;
        EditorLauncher.Change(pictures, header);
        WindowSystem.Find<EditorHUDScreen>()!.Choose(4);
        return new SceneBackground();
    }

    [GalleryScene("screens/editor-photo")]
    public static Node ShowPhoto(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Show<LandPhotoScreen>(screen => screen.OnParametersPass(pictures, WindowSystem.Find<EditorHUDScreen>()!.edited.state));
        return land;
    }

    [GalleryScene("screens/editor-record")]
    public static Node ShowRecord(Pictures pictures)
    {
        var land = Open(pictures);
        // Passes the editor's own EditedMap, so edits and undo steps in the record screen apply to
        // the map that is open behind it.
        WindowSystem.Show<RecordScreen>(screen => screen.OnParametersPass(WindowSystem.Find<EditorHUDScreen>()!.edited));
        return land;
    }

    /// <summary>A search in the record editor.</summary>
    [GalleryScene("screens/editor-record-search")]
    public static Node SearchRecord(Pictures pictures)
    {
        var land = ShowRecord(pictures);
        // Search fills the input field as well as filtering, so the scene shows the word together
        // with its results. Case doesn't matter, and both names and values are compared.
        WindowSystem.Find<RecordScreen>()!.Search("outmap");
        return land;
    }
}
