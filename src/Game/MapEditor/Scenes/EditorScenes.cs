using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gallery;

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
}
