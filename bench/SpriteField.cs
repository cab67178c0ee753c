/*
 * Fills one Swarm with quads of the same picture at random places in the field, then turns and
 * shifts each of them in every update, so that none stays still between frames.
 */
using KX;
using Stage.Drawing;
using Stage.Scene;

namespace Bench;

/// <summary>So many units that all walk and turn, each as large as in a battle and in the colour of its side.</summary>
internal sealed class SpriteField : Node
{
    private const float UnitSize = 24;

    private readonly Swarm swarm;

    public SpriteField(Pictures pictures, int count, Vector2 field)
    {
        swarm = Add(new Swarm());
        var unit = pictures.Get("unit/valefolk/front");
        // The fixed seed gives the same places and angles in each run, which keeps runs
        // comparable.
        var random = new Random(1);
        for (var i = 0; i < count; i++)
        {
            swarm.Add(new Quad
            {
                picture = unit,
                position = new(random.NextSingle() * field.x, random.NextSingle() * field.y),
                scale = Vector2.one * (UnitSize / unit.size.y),
                angle = random.NextSingle() * 360,
                color = Color.white,
                owner = i % 2 == 0 ? Color.Parse("#d8503a") : Color.Parse("#3a7ad8"),
            });
        }
    }

    protected override void Update(float elapsed)
    {
        // By reference, so that the changes reach the swarm's own quads. In 0.1 seconds a quad's
        // angle grows by 9, and it moves sideways by at most 2.
        foreach (ref var quad in swarm.Quads)
        {
            quad.angle += 90 * elapsed;
            quad.position.x += MathF.Sin(quad.angle) * 20 * elapsed;
        }
    }
}
