using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Map;
using WallType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Both fords are closed: one wall is about to fall, the other nearly new.</summary>
internal static class WallsScene
{
    [GalleryScene("battle/walls")]
    public static Node Open(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        setup.map.destructibleObjects.list =
        [
            new() { position = new(64, 310), radius = 115, hp = 60, destroyDuration = 1.5f, objectType = WallType.Wall1 },
            new() { position = new(-64, -310), radius = 115, hp = 60, destroyDuration = 1.5f, objectType = WallType.Wall2 },
        ];
        return new BegunMatch(pictures, setup, gameplay =>
        {
            gameplay.battle.walls.objects[0].values.hp = 20;
            gameplay.battle.walls.objects[1].values.hp = 50;
        });
    }
}
