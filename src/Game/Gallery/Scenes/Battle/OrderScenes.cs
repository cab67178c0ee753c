using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Gameplay;
using static VL2.Gameplay.GenericMoraleChangeSource;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Matches in which a hand draws an order and doesn't let go.</summary>
internal static class OrderScenes
{
    [GalleryScene("stage/order")]
    public static Node Open(Pictures pictures)
        => new BegunMatch(pictures, MatchScenes.Prepare(), gameplay => DrawOrder(gameplay, target: 5));

    /// <summary>Against a tower of an enemy whose garrison is a secret. Both sides have forges and morale.</summary>
    [GalleryScene("battle/attack")]
    public static Node OpenAttack(Pictures pictures)
        => new BegunMatch(pictures, MatchScenes.Prepare(), gameplay =>
        {
            var (points, players) = (gameplay.battle.gameplay.points, gameplay.battle.players.players);
            foreach (var (point, owner) in new[] { (3, 0), (5, 0), (11, 1), (10, 1) })
            {
                points[point].SetOwner(players[owner]);
                if (point != 10)
                    points[point].baseModule.SetBuildingInfo(players[owner].buildings.Find(PointInfo.Type.Smithy, 1));
            }
            players[0].morale.SetMoraleLevel(3, Generic);
            players[1].morale.SetMoraleLevel(1, Generic);
            DrawOrder(gameplay, target: 10);
        });

    /// <summary>From the first three buildings, which the player gets.</summary>
    private static void DrawOrder(GameplayComponent gameplay, int target)
    {
        var points = gameplay.battle.gameplay.points;
        foreach (var point in points[..3]) point.SetOwner(gameplay.actor!);
        gameplay.controls!.selection.points.AddRange(points[..3]);
        gameplay.OnPointerDown(new(0, 0, PlaceOf(0)));
        gameplay.OnDragBegin(default, default);
        gameplay.OnDragged(new(0, 0, PlaceOf(target)));

        Vector2 PlaceOf(int point) => gameplay.camera.WorldToScreen(points[point].position + new Vector2(0, 50));
    }
}
