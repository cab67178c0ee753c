using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;

namespace VL2.Menu;

/// <summary>A speech bubble at a house of the village. It lets clicks through.</summary>
internal sealed class SpeechTip : TipWindow
{
    private const float TextWidth = 320;

    private Func<string> words = () => "";

    public void OnParametersPass(Func<string> words) => this.words = words;

    protected override void BuildLayout(UiBuilder ui)
    {
        var text = ui.Text();
        text.SetText(words);
        ui.Root(ui.Panel(text.MaxWidth(TextWidth)));
        ui.Root(new SpeechTail());
    }
}

/// <summary>The part of a speech bubble that points at the speaker.</summary>
internal sealed class SpeechTail : WindowComponent
{
    private const float Width = 22, Height = 13;

    /// <summary>The least distance from the corners of the bubble.</summary>
    private const float Inset = 34;

    protected override void Draw(Painter painter)
    {
        if (window is not TipWindow { source: { } speaker }) return;
        var target = ToLocal(speaker.placeOnStage.center);
        var x = float.Clamp(target.x, MathF.Min(Inset, size.x / 2), MathF.Max(size.x - Inset, size.x / 2));
        var isBelow = target.y > size.y / 2;
        painter.Draw(new TailSurface(isBelow), new(x - Width / 2, isBelow ? size.y - Theme.line : Theme.line - Height, Width, Height), Color.white);
    }

    private sealed record TailSurface(bool isPointingDown) : IDrawing
    {
        public float margin => Theme.line;

        public void Draw(SKCanvas canvas, Vector2 size)
        {
            var (root, tip) = isPointingDown ? (0f, size.y) : (size.y, 0f);
            using var builder = new SKPathBuilder();
            builder.MoveTo(0, root);
            builder.LineTo(size.x / 2, tip);
            builder.LineTo(size.x, root);
            using var path = builder.Detach();
            using var paint = new SKPaint { IsAntialias = true, Color = Theme.parchment.ToSkia() };
            canvas.DrawPath(path, paint);
            (paint.IsStroke, paint.StrokeWidth, paint.StrokeJoin, paint.Color) = (true, Theme.line, SKStrokeJoin.Round, Theme.outline.ToSkia());
            canvas.DrawPath(path, paint);
        }
    }
}
