using KX;
using Stage.Drawing;
using Stage.Scene;
using VL2.Gallery.Scenes.Meadow;

namespace VL2.Gallery.Scenes.March;

/// <summary>Grass, and the roads that thousands of feet have trodden into it.</summary>
internal sealed class Trail : Node
{
    private readonly Pictures pictures;

    public Trail(Pictures pictures, Road[] roads)
    {
        this.pictures = pictures;
        var meadow = Add(new Swarm());
        foreach (var place in Scatter.Over(300, 1)) Lay(meadow, "ground/meadow", place, 1.2f, Ground.patches[meadow.Count % 2]);
        foreach (var (stone, scale) in new[] { ("ground/path-edge", 1.9f), ("ground/path", 1.84f) })
        {
            var swarm = Add(new Swarm());
            foreach (var road in roads)
                for (var i = 0; i < road.Points.Count; i += 4) Lay(swarm, stone, road.Points[i], scale, Color.white);
        }
    }

    protected override void Draw(Painter painter) => painter.Fill(Scatter.land, Ground.grass);

    private void Lay(Swarm swarm, string picture, Vector2 place, float scale, Color color) => swarm.Add(new()
    {
        picture = pictures.Get(picture), position = place, scale = Vector2.one * scale, angle = swarm.Count * 47, color = color,
    });
}
