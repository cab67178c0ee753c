using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database;
using VL2.Gameplay.Modules.Routes;

namespace VL2.Gallery.Scenes.Battle;

/// <summary>Units that walk a road in step, one on each of its lanes abreast, and set out again when they have arrived.</summary>
internal sealed class Company(Pictures pictures, PlayerData side, Spline road)
{
    private const float Speed = 40;
    private const float StepTime = 0.32f;

    private readonly Picture picture = pictures.Get(side.race!.unit.picture);
    private readonly Color owner = side.player!.palette!.flagColor;

    public required int ranks { get; init; }
    public required float rankGap { get; init; }
    public required float scale { get; init; }

    /// <summary>How far the first rank has come at the beginning.</summary>
    public float start { get; init; }

    /// <summary>They walk the road from its end to its start.</summary>
    public bool returns { get; init; }

    public void Show(Swarm land, float time)
    {
        for (var rank = 0; rank < ranks; rank++)
        {
            var progress = (start + time * Speed - rank * rankGap + road.length) % road.length / road.length;
            var step = MathF.Sin((time / StepTime + rank * 0.15f) * MathF.PI);
            foreach (var lane in road.subSplines) land.Add(Stand(lane, lane.length * (returns ? 1 - progress : progress), step));
        }
    }

    private Quad Stand(Spline.SubSpline lane, float distance, float step)
    {
        var place = lane.GetPosition(distance, out var along);
        return new Quad
        {
            picture = picture,
            position = place + new Vector2(0, (picture.size.y / 2 + MathF.Abs(step) * 6) * scale),
            scale = new(along.x < 0 != returns ? -scale : scale, scale), // they look where they go
            angle = step * 4,
            color = Color.white.WithAlpha(lane.GetAlpha(distance)),
            owner = owner,
            depth = place.y,
        };
    }
}
