using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gallery.Scenes.Meadow;

/// <summary>Grass in soft patches, the road, and small things on both.</summary>
internal sealed class Ground : Node
{
    public static readonly Color grass = Color.Parse("#8fb05c");
    public static readonly Color[] patches = [Color.Parse("#9dbc66"), Color.Parse("#83a653"), Color.Parse("#96b661")];

    public static readonly Vector2 pond = new(210, 130);

    private readonly Pictures pictures;

    public Ground(Pictures pictures, Road road)
    {
        this.pictures = pictures;
        Spread("ground/meadow", 300, 1, _ => true, (_, i) => (1.1f + i % 3 * 0.25f, patches[i % 3]));
        Pave("ground/path-edge", road, 0.96f);
        Pave("ground/path", road, 0.92f);
        Spread("ground/pebbles", 55, 2, place => road.DistanceTo(place) is > 22 and < 40, (_, i) => (0.6f + i % 3 * 0.15f, Color.white));
        Spread("nature/grass", 48, 3, place => IsGrass(place, 48), (_, i) => (0.7f + i % 4 * 0.1f, Color.white));
        Spread("nature/flowers", 150, 4, place => IsGrass(place, 55), (_, i) => (0.55f + i % 3 * 0.1f, Color.white));
        Add(new Sprite(pictures.Get("ground/pond")) { position = pond });

        bool IsGrass(Vector2 place, float fromRoad) => road.DistanceTo(place) > fromRoad && Vector2.Distance(place, pond) > 130;
    }

    protected override void Draw(Painter painter) => painter.Fill(Scatter.land, grass);

    private void Spread(PictureId picture, float spacing, int seed, Func<Vector2, bool> fits, Func<Vector2, int, (float scale, Color color)> look)
    {
        var swarm = Add(new Swarm());
        foreach (var place in Scatter.Over(spacing, seed).Where(fits))
        {
            var (scale, color) = look(place, swarm.Count);
            swarm.Add(new() { picture = pictures.Get(picture), position = place, scale = Vector2.one * scale, color = color });
        }
    }

    /// <summary>Lays flat stones so close that they become one ragged band.</summary>
    private void Pave(PictureId stone, Road road, float scale)
    {
        var swarm = Add(new Swarm());
        for (var i = 0; i < road.Points.Count; i += 3)
            swarm.Add(new() { picture = pictures.Get(stone), position = road.Points[i], scale = Vector2.one * scale, angle = i * 47, color = Color.white });
    }
}
