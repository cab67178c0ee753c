using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.MapEditor.Record;

namespace VL2.MapEditor.Scenes;

internal static class EditorScenes
{
    [GalleryScene("screens/editor")]
    public static Node Open(Pictures pictures)
    {
        DatabaseManager.LoadIfNeeded();
        OwnLand.Change(pictures, DatabaseManager.GetFilteredFirst<MapHeader>(map => map.name == "maps/two-fords")!);
        return new Land();
    }

    /// <summary>Somebody changes a building.</summary>
    [GalleryScene("screens/editor-chosen")]
    public static Node Choose(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<EditorHUDScreen>()!.Choose(4);
        return land;
    }

    [GalleryScene("screens/editor-whole")]
    public static Node ShowWholeMap(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Find<EditorHUDScreen>()!.ShowWholeMap();
        return land;
    }

    [GalleryScene("screens/editor-record")]
    public static Node ShowRecord(Pictures pictures)
    {
        var land = Open(pictures);
        WindowSystem.Show<RecordScreen>(board => board.OnParametersPass(WindowSystem.Find<EditorHUDScreen>()!.edited));
        return land;
    }

    /// <summary>Somebody who works on the game looks for where armies come from.</summary>
    [GalleryScene("screens/editor-record-search")]
    public static Node SearchRecord(Pictures pictures)
    {
        var land = ShowRecord(pictures);
        WindowSystem.Find<RecordScreen>()!.Search("outmap");
        return land;
    }
}
