using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Managers;
using VL2.Gallery;
using VL2.Gallery.Scenes;

namespace VL2.MapEditor.Scenes;

internal static class EditorScenes
{
    [GalleryScene("screens/editor")]
    public static Node Open(Pictures pictures)
    {
        DatabaseManager.LoadIfNeeded();
        OwnLand.Begin(pictures);
        return new Land();
    }
}
