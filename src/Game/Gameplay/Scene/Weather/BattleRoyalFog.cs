using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Views.Ground;

namespace VL2.Gameplay.Scene.Weather;

/// <summary>Fog around the part of the map that the player can see. A line of sparks shows where the edge of this part will soon be.</summary>
internal sealed class BattleRoyalFog : Node
{
    private const float WaveHeight = 22, SparkGap = 30;

    private readonly BattleRoyalEdge edge;

    public BattleRoyalFog(GameplayComponent root)
    {
        edge = new(root.perception.frame, WaveHeight);
        Add(new Bank(edge, root.camera));
    }

    protected override void Update(float elapsed) => edge.Update(elapsed);

    protected override void Draw(Painter painter)
    {
        var soon = edge.FindSoon();
        if (soon == edge.FindNow() || soon.height < 0) return;
        var last = Vector2.zero;
        foreach (var position in edge.Surround(soon).AsSpan(1))
        {
            if (Vector2.Distance(position, last) < SparkGap) continue;
            last = position;
            painter.Fill(new(position.x - 12, position.y - 7, 24, 14), Theme.outline.WithAlpha(0.55f), 7);
            painter.Fill(new(position.x - 9, position.y - 5, 18, 10), Theme.accent, 5);
        }
    }

    /// <summary>The fog itself. It is blurred, so a very low resolution is enough.</summary>
    private sealed class Bank : GroundImage
    {
        private const float Detail = 0.09f;

        /// <summary>How far the image of the fog extends beyond the painted land, because some screens also show the area around the land.</summary>
        private const float Beyond = 400;

        /// <summary>The overlap between the image and the plain fog next to it, which hides the seam.</summary>
        private const float Seam = 10;

        private static readonly Color glow = Color.Parse("#ffe6b0"), near = Color.Parse("#e2e5ee"), far = Color.Parse("#a9b2cb");

        /// <summary>The colour of the fog at each distance from the edge, from the inside out.</summary>
        private static readonly (float outside, Color color)[] rings =
        [
            (-260, glow.WithAlpha(0)), (-90, glow.WithAlpha(0.13f)), (10, near.WithAlpha(0.5f)), (110, near.WithAlpha(0.86f)), (420, far),
            (12000, far),
        ];

        private readonly BattleRoyalEdge edge;
        private readonly MapCamera camera;
        private readonly Vector2[][] lines = Array.ConvertAll(rings, _ => new Vector2[BattleRoyalEdge.Steps + 1]);
        private readonly Vector2[] corners = new Vector2[6 * BattleRoyalEdge.Steps * (rings.Length - 1)];
        private readonly Color[] colors = [.. Enumerable.Range(1, rings.Length - 1).SelectMany(FindColors)];

        public Bank(BattleRoyalEdge edge, MapCamera camera) : base(camera.ground.land.Inset(-Beyond), Detail)
            => (this.edge, this.camera) = (edge, camera);

        protected override void Update(float elapsed) => RepaintInTime();

        /// <summary>Draws plain fog beside the image, because very wide screens show more than the image covers.</summary>
        protected override void Draw(Painter painter)
        {
            base.Draw(painter);
            var view = camera.view;
            var (left, right) = (place.xMin + Seam - view.xMin, view.xMax - place.xMax + Seam);
            if (left > 0) painter.Fill(new(view.xMin, view.yMin, left, view.height), far);
            if (right > 0) painter.Fill(new(view.xMax - right, view.yMin, right, view.height), far);
        }

        protected override void Paint(Painter painter)
        {
            var lit = edge.FindNow();
            for (var i = 0; i < rings.Length; i++) edge.Surround(lit, lag: i * 0.13f, rings[i].outside).CopyTo(lines[i], 0);
            painter.Triangles(FindCorners(), colors);
        }

        private Vector2[] FindCorners()
        {
            var next = 0;
            for (var ring = 1; ring < rings.Length; ring++)
                for (var i = 0; i < BattleRoyalEdge.Steps; i++)
                {
                    var (inner, outer) = (lines[ring - 1], lines[ring]);
                    ReadOnlySpan<Vector2> cell = [inner[i], inner[i + 1], outer[i], inner[i + 1], outer[i + 1], outer[i]];
                    cell.CopyTo(corners.AsSpan(next));
                    next += cell.Length;
                }
            return corners;
        }

        /// <summary>The colours of the triangles between a ring and the previous one.</summary>
        private static IEnumerable<Color> FindColors(int ring)
        {
            var (inner, outer) = (rings[ring - 1].color, rings[ring].color);
            return Enumerable.Repeat<Color[]>([inner, inner, outer, inner, outer, outer], BattleRoyalEdge.Steps).SelectMany(cell => cell);
        }
    }
}
