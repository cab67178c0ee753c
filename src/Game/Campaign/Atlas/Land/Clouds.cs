using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Campaign;

/// <summary>Clouds around a campaign's land, where its picture ends.</summary>
internal sealed class Clouds : Node
{
    private const float Apart = 250, Outside = 45;

    public Clouds(Pictures pictures)
    {
        var (area, picture, random) = (CampaignLand.area, pictures.Get("effect/cloud"), new Random(7));
        for (var x = area.xMin; x <= area.xMax; x += Apart) AddPair(new(x, area.yMax), new(x + Apart / 2, area.yMin));
        for (var y = area.yMin; y <= area.yMax; y += Apart) AddPair(new(area.xMin - Outside, y), new(area.xMax + Outside, y + Apart / 2));

        void AddPair(Vector2 one, Vector2 other)
        {
            foreach (var place in new[] { one, other })
                Add(new Sprite(picture)
                {
                    position = place + new Vector2(random.Next(-50, 51), random.Next(-30, 31)),
                    scale = Vector2.one * (1.7f + random.NextSingle()), alpha = 0.95f,
                });
        }
    }
}
