using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Matches;

/// <summary>The moving landscape below the balloon, in the season of the home village. Nearer rows move faster.</summary>
internal sealed class FlightLandscapeView : Node
{
    /// <summary>Seconds in which the rows emerge from the haze after all of them are painted.</summary>
    private const float AppearingTime = 0.6f;

    private static readonly (float x, float y, float scale, float speed)[] clouds =
        [(0.1f, 0.12f, 1, 14), (0.45f, 0.25f, 0.7f, 9), (0.7f, 0.08f, 1.2f, 18), (0.95f, 0.34f, 0.6f, 7)];

    private readonly SeasonLand land = SeasonInfo.current?.land ?? SeasonLand.summer;
    private readonly FarLand farLand;
    private readonly FlightLandscapeRow[] rows;
    private float time;

    /// <summary>The visibility of the rows through the haze, from 0 to 1.</summary>
    private float clearness = 1;

    public FlightLandscapeView()
    {
        farLand = new(land);
        rows = Array.ConvertAll(FlightLandscape.rows, row => Add(new FlightLandscapeRow(row, land)));
    }

    protected override void Update(float elapsed)
    {
        time += elapsed;
        if (Array.TrueForAll(rows, row => row.isPainted)) clearness = float.Min(1, clearness + elapsed / AppearingTime);
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(farLand, new(0, 0, size.x, size.y * FarLand.Height), Color.white);
        foreach (var row in rows)
        {
            row.size = size;
            if (row.Paint(painter)) clearness = 0;
        }
        foreach (var row in rows) row.alpha = clearness;
        if (clearness < 1)
            painter.Fill(new Rect(0, size.y * FarLand.Height, size.x, size.y * (1 - FarLand.Height)), VillageBackdrop.FindHaze(land));
        var cloud = painter.pictures.Get("effect/cloud");
        foreach (var (start, y, scale, speed) in clouds)
        {
            var (width, height) = (cloud.size.x * scale, cloud.size.y * scale);
            var round = size.x + width; // clouds that leave on the left return on the right
            var x = ((start * size.x - time * speed) % round + round) % round - width;
            painter.Draw(cloud, new(x, size.y * y - 0.88f * height, width, height), land.lightOnThings, Color.white);
        }
    }

    /// <summary>The sky, and hills that are too far away to move.</summary>
    private sealed record FarLand(SeasonLand land) : IDrawing
    {
        public const float Height = FlightLandscape.Descent + FlightLandscape.Distance;

        public float margin => 0;

        public void Draw(SKCanvas canvas, Vector2 size)
        {
            var height = size.y / Height;
            canvas.Translate(0, height * FlightLandscape.Descent);
            VillageBackdrop.Paint(canvas, size with { y = height }, land, FlightLandscape.Descent);
        }
    }
}
