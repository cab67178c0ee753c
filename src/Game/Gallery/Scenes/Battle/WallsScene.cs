using Stage.Drawing;
using Stage.Scene;
using WallType = VL2.Gameplay.Modules.DestructibleObjects.DestructibleObjectInfo.Type;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>
/// Both fords are blocked by walls. The player's tower shoots at one wall, and the other wall falls when a player owns both towers.
/// </summary>
internal static class WallsScene
{
    [GalleryScene("battle/walls")]
    public static Node Open(Pictures pictures)
    {
        var setup = MatchScenes.Prepare();
        setup.map.destructibleObjects.list =
        [
            new() { position = new(-40, 310), radius = 115, hp = 60, destroyDuration = 1.5f, objectType = WallType.Wall1 },
            new()
            {
                position = new(40, -310), radius = 115, hp = 60, destroyDuration = 1.5f, objectType = WallType.Wall2,
                destructIfCatched = [new() { indices = [4, 10] }],
            },
        ];
        return new MatchWithoutCountdown(pictures, setup, gameplay =>
        {
            var battle = gameplay.battle;
            battle.walls.objects[0].values.hp = 20;
            battle.walls.objects[1].values.hp = 50;
            battle.gameplay.points[4].SetOwner(battle.players.players[0]);
        });
    }

    /// <summary>Gates that open when a player owns two certain towers. Spectators see immediately which towers these are.</summary>
    [GalleryScene("battle/walls/keys")]
    public static Node OpenKeys(Pictures pictures)
    {
        MatchScenes.Show(pictures, MatchScenes.Prepare("valley/toll-gate") with { mode = VL2.Gameplay.Battle.Mode.Spectator }).battle.Start();
        return new SceneBackground();
    }
}
