using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Database.Map;
using PointType = VL2.Gameplay.Modules.Gameplay.PointInfo.Type;

namespace VL2.Views.Ground;

/// <summary>The sign next to an entrance of a burrow. Connected entrances have the same sign.</summary>
public static class BurrowSign
{
    private const float Scale = 0.75f;

    /// <summary>The pictures of the signs. They are repeated on maps with more burrows than signs.</summary>
    private static readonly PictureId[] signs =
    [
        "nature/sign-carrot", "nature/sign-cheese", "nature/sign-mushroom", "nature/sign-moon", "nature/sign-leaf", "nature/sign-drop",
    ];

    /// <summary>The position of the sign relative to the entrance, in units of the entrance's picture.</summary>
    private static readonly Vector2 position = new(74, -2);

    /// <param name="burrow">The index of the burrow on the map.</param>
    /// <param name="scale">The scale of the entrance; 1 if the sign becomes a child of the entrance's picture.</param>
    /// <param name="cover">The colour of the snow or sand on the sign; null for none.</param>
    public static Sprite Build(Pictures pictures, int burrow, float scale, Color? cover)
        => new(pictures.Get(signs[burrow % signs.Length], new(isStill: true, cover: cover)))
        {
            position = position * scale, pivot = new(0.5f, 0.1f), scale = Vector2.one * (Scale * scale),
        };

    /// <summary>
    /// Returns the index of the burrow to which an entrance belongs; -1 if the building isn't an entrance. Burrows have the same indices in matches.
    /// </summary>
    public static int FindBurrow(MapData map, MapPointsModule.PointInfo door) => door is not { startType: PointType.Cave, caveGroup: >= 0 } ? -1
        : map.points.list.Where(other => other is { startType: PointType.Cave, caveGroup: >= 0 })
            .Select(other => other.caveGroup).Distinct().ToList().IndexOf(door.caveGroup);
}
