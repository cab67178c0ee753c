using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Campaign;

/// <summary>Some small clouds over a campaign's land, each with its shadow on the ground. A breeze takes them along.</summary>
internal sealed class PassingClouds : Node
{
    private const float Speed = 75, Height = 130, Beyond = 300;

    private static readonly Vector2[] places = [new(0.16f, 0.63f), new(0.47f, 0.9f), new(0.66f, 0.34f), new(0.93f, 0.74f)];

    public PassingClouds(Pictures pictures)
    {
        var (area, cloud, shadow) = (CampaignLand.area, pictures.Get("effect/cloud"), pictures.Get("effect/cloud-shadow"));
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
