using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Views.Ground;

/// <summary>The board beside a door of a burrow. Doors with the same one lead to each other.</summary>
public static class BurrowSign
{
    private const float Scale = 0.75f;

    /// <summary>A land with more burrows than that begins anew with the first.</summary>
    private static readonly PictureId[] signs =
    [
        "nature/sign-carrot", "nature/sign-cheese", "nature/sign-mushroom", "nature/sign-moon", "nature/sign-leaf", "nature/sign-drop",
    ];

    /// <summary>The place of the board, seen from the door, in units of its picture.</summary>
    private static readonly Vector2 place = new(74, -2);

    /// <param name="burrow">The number of the burrow among those of the map.</param>
    /// <param name="scale">The scale in which the door is shown; 1 for whoever hangs the board onto its picture.</param>
    /// <param name="cover">What has settled on the sign, such as snow.</param>
    public static Sprite Build(Pictures pictures, int burrow, float scale, Color? cover)
        => new(pictures.Get(signs[burrow % signs.Length], new(isStill: true, cover: cover)))
        {
            position = place * scale, pivot = new(0.5f, 0.1f), scale = Vector2.one * (Scale * scale),
        };

    /// <summary>The number of the burrow to which a door belongs, as matches count them; -1 for all that is none.</summary>
    public static int FindBurrow(MapData map, MapPointsModule.PointInfo door) => door is not { startType: PointType.Cave, caveGroup: >= 0 } ? -1
        : map.points.list.Where(other => other is { startType: PointType.Cave, caveGroup: >= 0 })
            .Select(other => other.caveGroup).Distinct().ToList().IndexOf(door.caveGroup);
}
