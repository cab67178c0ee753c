using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>A match in which a hand draws an order and doesn't let go.</summary>
internal static class OrderScenes
{
    [GalleryScene("stage/order")]
    public static Node Open(Pictures pictures)
    {
        var gameplay = MatchScenes.Show(pictures, MatchScenes.Prepare());
        gameplay.battle.Start();
        return new Hand(gameplay);
    }

    private sealed class Hand(GameplayComponent gameplay) : Node
    {
        protected override void LateUpdate(float elapsed)
        {
            if (gameplay.battle.status != VL2.Gameplay.Battle.Status.Started || gameplay.input!.gesture != null) return;
            var points = gameplay.battle.gameplay.points;
            foreach (var point in points[..3]) point.SetOwner(gameplay.actor!);
            gameplay.input.GetSelectedPoints(gameplay.actor!).AddRange(points[..3]);
            gameplay.OnPointerDown(new(0, 0, PlaceOf(0)));
            gameplay.OnDragBegin(default, default);
            gameplay.OnDragged(new(0, 0, PlaceOf(5)));
        }

        private Vector2 PlaceOf(int point) => gameplay.camera.WorldToScreen(gameplay.battle.gameplay.points[point].position + new Vector2(0, 50));
    }
}
