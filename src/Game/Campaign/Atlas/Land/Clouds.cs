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
        var area = CampaignLand.area;
        var picture = pictures.Get("effect/cloud");
        var random = new Random(7);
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

/// <summary>Some small clouds over a campaign's land, each with its shadow on the ground. A breeze takes them along.</summary>
internal sealed class PassingClouds : Node
{
    private const float Speed = 75, Height = 130, Beyond = 300;

    private static readonly Vector2[] places = [new(0.16f, 0.63f), new(0.47f, 0.9f), new(0.66f, 0.34f), new(0.93f, 0.74f)];

    public PassingClouds(Pictures pictures)
    {
        var area = CampaignLand.area;
        var cloud = pictures.Get("effect/cloud");
        var shadow = pictures.Get("effect/cloud-shadow");
        foreach (var (index, place) in places.Index())
        {
            var size = 1.1f + 0.35f * (index % 3);
            var pair = Add(new Node { position = area.position + place * area.size, scale = Vector2.one * size });
            pair.Add(new Sprite(shadow) { position = new(Height / 3, -Height), scale = new(0.55f, 0.55f) });
            pair.Add(new Sprite(cloud) { alpha = 0.9f });
        }
    }

    /// <summary>Moves the clouds along. Whatever leaves on the right comes back on the left.</summary>
    public void Blow(float wind)
    {
        var (from, to) = (CampaignLand.area.xMin - Beyond, CampaignLand.area.xMax + Beyond);
        foreach (var cloud in Children)
        {
            var x = cloud.position.x + Speed * cloud.scale.x * wind;
            cloud.position = new(x > to ? from : x, cloud.position.y);
        }
    }
}
