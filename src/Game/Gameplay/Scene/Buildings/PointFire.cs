using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gameplay.Scene;

/// <summary>The fire on a building under attack: the less is left of its garrison, the more flames.</summary>
public sealed class PointFire : Node
{
    /// <summary>Where the flames burn on a picture, as shares of its size from the lower left, and how wide they are.</summary>
    private static readonly (Vector2 place, float width)[] places =
        [(new(0.65f, 0.46f), 0.25f), (new(0.33f, 0.38f), 0.28f), (new(0.5f, 0.58f), 0.32f), (new(0.56f, 0.2f), 0.33f)];

    private readonly Flame[] flames;

    /// <param name="building">The extent of its picture.</param>
    public PointFire(Pictures pictures, Rect building) => flames = Array.ConvertAll(places, flame
        => Add(new Flame(pictures, building.position + flame.place * building.size, flame.width * building.width)));

    public bool isBurning => flames[0].isBurning;

    /// <param name="percent">How much is left, from 0 to 1.</param>
    public static int CountFlames(float percent) => percent switch
    {
        > 0.8f => 0,
        >= 0.6f => 1,
        >= 0.4f => 2,
        >= 0.2f => 3,
        _ => 4,
    };

    public void Play(float percent)
    {
        var count = CountFlames(percent);
        for (var i = 0; i < flames.Length; i++) flames[i].isBurning = i < count;
    }
}
