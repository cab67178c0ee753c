using KX;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Campaign;

/// <summary>The clouds around a campaign's land. They fill the view beyond the land.</summary>
internal sealed class Clouds : Node
{
    /// <summary>The distance between columns of clouds, and between rows.</summary>
    private const float Beside = 250, Above = 105;

    private const float Outside = 45;

    /// <summary>The distance from the land over which the clouds turn from white to blue.</summary>
    private const float Far = 260;

    private static readonly Rect land = CampaignLand.area;
    private static readonly Color blue = Color.Parse("#b9d5ea");

    private readonly Picture picture;
    private readonly Random random = new(7);
    private Rect covered = land;

    public Clouds(Pictures pictures)
    {
        picture = pictures.Get("effect/cloud");
        sortsByDepth = true;
        AddRows();
        AddColumns(Beside);
    }

    /// <summary>Adds clouds around the land until they cover the view.</summary>
    public void Cover(Rect view)
    {
        while (view.yMin < covered.yMin || view.yMax > covered.yMax)
        {
            covered = new(covered.x, covered.y - Above, covered.width, covered.height + 2 * Above);
            AddRows();
        }
        while (view.xMin < covered.xMin || view.xMax > covered.xMax)
        {
            covered = new(covered.x - Beside, covered.y, covered.width + 2 * Beside, covered.height);
            AddColumns(1.5f * Above);
        }
    }

    private void AddRows()
    {
        for (var x = covered.xMin; x <= covered.xMax; x += Beside) AddPair(new(x, covered.yMax), new(x + Beside / 2, covered.yMin));
    }

    private void AddColumns(float apart)
    {
        for (var y = covered.yMin; y <= covered.yMax; y += apart)
            AddPair(new(covered.xMin - Outside, y), new(covered.xMax + Outside, y + apart / 2));
    }

    private void AddPair(Vector2 one, Vector2 other)
    {
        foreach (var position in new[] { one, other })
        {
            var at = position + new Vector2(random.Next(-50, 51), random.Next(-30, 31));
            var fromLand = (at - Vector2.Min(Vector2.Max(at, land.position), land.position + land.size)).magnitude;
            Add(new Sprite(picture)
            {
                position = at, depth = at.y, color = Color.Lerp(Color.white, blue, float.Clamp(fromLand / Far, 0, 1)),
                scale = Vector2.one * (1.7f + random.NextSingle()), alpha = 0.95f,
            });
        }
    }
}

/// <summary>Small clouds that drift over the land, each with a shadow on the ground.</summary>
internal sealed class PassingClouds : Node
{
    private const float Speed = 75, Height = 130, Beyond = 300;

    private static readonly Vector2[] positions = [new(0.16f, 0.63f), new(0.47f, 0.9f), new(0.66f, 0.34f), new(0.93f, 0.74f)];

    public PassingClouds(Pictures pictures)
    {
        var area = CampaignLand.area;
        var cloud = pictures.Get("effect/cloud");
        var shadow = pictures.Get("effect/cloud-shadow");
        foreach (var (index, position) in positions.Index())
        {
            var size = 1.1f + 0.35f * (index % 3);
            var pair = Add(new Node { position = area.position + position * area.size, scale = Vector2.one * size });
            pair.Add(new Sprite(shadow) { position = new(Height / 3, -Height), scale = new(0.55f, 0.55f) });
            pair.Add(new Sprite(cloud) { alpha = 0.9f });
        }
    }

    /// <summary>Moves the clouds. Those that leave on the right return on the left.</summary>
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
