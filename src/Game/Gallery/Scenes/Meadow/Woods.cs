using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>Trees around the clearing, pines in the north, and a few bushes and rocks within.</summary>
internal static class Woods
{
    public static IEnumerable<Sprite> Grow(Pictures pictures, Road road, Vector2[] taken)
    {
        foreach (var place in Scatter.Over(66, 11))
            if (IsWood(place) && IsFree(place, 85, 120)) yield return Plant(place.y > 90 ? "nature/pine" : "nature/tree", place);
        foreach (var place in Scatter.Over(150, 8))
            if (!IsWood(place) && IsFree(place, 60, 190)) yield return Plant(place.x > 0 ? "nature/rock" : "nature/bush", place);

        bool IsFree(Vector2 place, float fromRoad, float fromTaken)
            => road.DistanceTo(place) > fromRoad && taken.All(it => Vector2.Distance(it, place) > fromTaken);

        Sprite Plant(PictureId picture, Vector2 place)
        {
            var own = MathF.Abs(place.x * 7 + place.y) % 1; // every plant a little different
            return new(pictures.Get(picture))
            {
                position = place, depth = place.y, pivot = new(0.5f, 0.12f),
                scale = Vector2.one * (0.8f + 0.35f * own),
                color = Color.Lerp(Color.white, Color.Parse("#d8e2b4"), own),
            };
        }
    }

    private static bool IsWood(Vector2 place) => new Vector2(place.x / 610, (place.y + 20) / 280).magnitude > 1;
}
