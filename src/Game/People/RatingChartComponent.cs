using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>A player's current rating, with a chart of its history.</summary>
public sealed class RatingChartComponent : PanelComponent
{
    private const float Height = 92, SignSize = 30;

    /// <summary>The number of days in the enlarged chart.</summary>
    private const int FewDays = 30;

    /// <summary>Milliseconds per day.</summary>
    private const long Day = 24 * 3600 * 1000;

    private readonly TextComponent rating = new() { role = TextRole.Number }, since = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly Chart chart = new();

    /// <summary>Switches between the last days and the whole history.</summary>
    private readonly ButtonComponent zoomButton = new() { kind = ButtonKind.Bare, padding = 0 };
    private bool isNear;

    public RatingChartComponent()
    {
        (layout, padding) = (LineLayout.Column(Theme.smallGap), (Theme.gap, 12));
        var texts = Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        texts.Add(new ImageComponent { picture = "icon/cup", purpose = GameResourcesManager.Get(GiftType.Rating).DescribeWithName }
            .Size(34, 34).Align(Align.Center));
        texts.Add(rating.Align(Align.Center));
        texts.Add(new Group().Grow());
        texts.Add(since.Align(Align.Center));
        texts.Add(zoomButton.Size(SignSize, SignSize).Align(Align.Center)).SetIcon("icon/search");
        Add(chart.MinHeight(Height).Grow());
    }

    /// <summary>Shows the rating of a player, with a chart if the ratings of several days are known.</summary>
    public void SetInfo(UserProfile profile)
    {
        var days = profile.stat.ratingByDays;
        rating.SetValue(profile.leagueRating);
        chart.active = since.active = days.Length > 1;
        zoomButton.active = days.Length > FewDays;
        zoomButton.SetCallback(() =>
        {
            isNear = !isNear;
            SetInfo(profile);
        });
        if (!chart.active) return;
        var left = zoomButton.active && isNear ? days.Length - FewDays : 0;
        zoomButton.meaning = isNear ? "Profile|AllDays" : "Profile|LastDays";
        chart.Show(days[left..]);
        since.SetText(() => Localization.Get("Profile|Since", TimeManager.DateToText(profile.stat.ratingByDaysStart + left * Day)));
    }

    private sealed class Chart : ChartComponent
    {
        private const float Today = 8;

        private RatingCurve curve = new([0]);

        public void Show(int[] days)
        {
            if (curve.days.SequenceEqual(days)) return;
            curve = new(days);
            Restart();
        }

        protected override void DrawChart(Painter painter)
        {
            painter.Draw(curve, rect, Color.white);
            var end = curve.FindEnd(size);
            painter.Fill(new(end.x - Today, end.y - Today, 2 * Today, 2 * Today), Theme.outline, Today);
            painter.Fill(new(end.x - Today / 2, end.y - Today / 2, Today, Today), Theme.chalk, Today / 2);
        }
    }
}

/// <summary>The curve of a rating over several days.</summary>
internal sealed record RatingCurve(int[] days) : IDrawing
{
    /// <summary>The least range of the vertical axis, so that small changes don't look dramatic.</summary>
    private const float MinSpan = 60;

    private const float Thickness = 5, Edge = 12;

    public float margin => 0;

    public Vector2 FindEnd(Vector2 size) => FindPoint(days.Length - 1, size);

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        using var line = SmoothLine.Through([.. days.Select((_, day) => FindPoint(day, size))], closed: false);
        using var builder = new SKPathBuilder();
        builder.AddPath(line);
        builder.LineTo(size.x, FindEnd(size).y);
        builder.LineTo(size.x, size.y);
        builder.LineTo(0, size.y);
        using var below = builder.Detach();
        using var paint = new SKPaint { IsAntialias = true, Color = Theme.accent.WithAlpha(0.35f).ToSkia() };
        canvas.DrawPath(below, paint);
        (paint.IsStroke, paint.StrokeCap) = (true, SKStrokeCap.Round);
        (paint.Color, paint.StrokeWidth) = (Theme.outline.ToSkia(), Thickness + 2 * Theme.line);
        canvas.DrawPath(line, paint);
        (paint.Color, paint.StrokeWidth) = (Theme.accent.ToSkia(), Thickness);
        canvas.DrawPath(line, paint);
    }

    private Vector2 FindPoint(int day, Vector2 size)
    {
        float lowest = days.Min(), highest = days.Max();
        var span = MathF.Max(MinSpan, highest - lowest);
        var height = 0.5f + (days[day] - (lowest + highest) / 2) / span;
        return new((size.x - Edge) * day / MathF.Max(1, days.Length - 1), Edge + (size.y - 2 * Edge) * (1 - height));
    }
}
