/*
 * Opens lesson maps through one helper, which prepares a match and hands it to BegunMatch with an
 * action to arrange it. Next alone gives an order there; the others pass an empty action.
 */
using Stage.Drawing;
using Stage.Scene;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>What somebody sees who plays for the first time.</summary>
internal static class LessonScenes
{
    /// <summary>Nothing happens before the player has done something.</summary>
    [GalleryScene("battle/lesson/send")]
    public static Node Send(Pictures pictures) => Open(pictures, "valley/goose-green", _ => { });

    /// <summary>
    /// Uses the same map as Send, but one order from the first point to the second is given for the
    /// player.
    /// </summary>
    [GalleryScene("battle/lesson/next")]
    public static Node Next(Pictures pictures) => Open(pictures, "valley/goose-green", gameplay =>
    {
        var points = gameplay.battle.gameplay.points;
        gameplay.actor!.MoveUnits([points[0]], points[1], 1);
    });

    [GalleryScene("battle/lesson/build")]
    public static Node Build(Pictures pictures) => Open(pictures, "valley/new-roofs", _ => { });

    [GalleryScene("battle/lesson/cast")]
    public static Node Cast(Pictures pictures) => Open(pictures, "valley/first-spark", _ => { });

    private static BegunMatch Open(Pictures pictures, string map, Action<GameplayComponent> arrange) => new(pictures, MatchScenes.Prepare(map), arrange);
}
