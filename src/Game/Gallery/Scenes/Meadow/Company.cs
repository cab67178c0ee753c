using KX;
using Stage.Drawing;
using Stage.Particles;
using Stage.Scene;
using VL2.Gameplay;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>Units that walk the road in step, three abreast, and set out again when they have arrived.</summary>
internal sealed class Company(Pictures pictures, Road road, PlayerColorPalette side, int count, float start) : Node
{
    private const int Abreast = 3;
    private const float RankGap = 26;
    private const float FileGap = 15;
    private const float Speed = 32;
    private const float StepTime = 0.32f;

    private static readonly Spray dust = new("effect/dust")
    {
        rate = 7, loop = true, life = (0.7f, 1.1f), speed = (4, 10), direction = (60, 120), box = new(30, 8), scale = (0.35f, 0.6f),
        scaleOverLife = new(new(0, 0.4f), new(1, 1.5f)),
        colorOverLife = new(new(0, Color.white.WithAlpha(0.8f)), new(1, Color.clear)),
    };

    private readonly Picture picture = pictures.Get("unit/valefolk");
    private readonly Emitter trail = new(dust) { simulationSpace = SimulationSpace.World };
    private readonly Swarm swarm = new() { sortsByDepth = true };
    private float time;

    protected override void OnCreated()
    {
        Add(trail).Play();
        Add(swarm);
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        swarm.Clear();
        for (var i = 0; i < count; i++) swarm.Add(March(i / Abreast, i % Abreast - 1));
        trail.position = road.At(Walked(count / Abreast));
    }

    private Quad March(int rank, int file)
    {
        var walked = Walked(rank);
        var step = MathF.Sin((time / StepTime + rank * 0.15f) * MathF.PI);
        var place = road.At(walked) + road.LeftAt(walked) * (file * FileGap);
        var inSight = float.Clamp(MathF.Min(walked, road.length - walked) / 30, 0, 1); // they leave through one door and enter another
        return new Quad
        {
            picture = picture,
            position = place + new Vector2(0, 18 + MathF.Abs(step) * 4),
            scale = Vector2.one * (0.62f * inSight),
            angle = step * 4,
            color = Color.white,
            depth = place.y,
            owner = side.flagColor,
        };
    }

    private float Walked(int rank) => (start + time * Speed - rank * RankGap + road.length) % road.length;
}
