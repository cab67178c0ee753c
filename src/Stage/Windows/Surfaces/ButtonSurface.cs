using KX;
using SkiaSharp;
using Stage.Drawing;

namespace Stage.Windows.Surfaces;

/// <summary>A thick button with a lit face and a dark lip below. Held down, the lip is nearly gone.</summary>
public sealed record ButtonSurface(Color color, float radius, bool isDown) : IDrawing
{
    /// <summary>How far the face stands out.</summary>
    public const float Lip = 8;

    /// <summary>How far the face sinks when it is held down.</summary>
    public const float Travel = 5;

    public float margin => 14;

    public void Draw(SKCanvas canvas, Vector2 size)
    {
        var sunk = isDown ? Travel : 0;
        var whole = new Rect(0, sunk, size.x, size.y - sunk);
        canvas.ContactShadow(whole, radius, isDown ? 3 : 6);
        canvas.Fill(whole, radius, Theme.outline);
        canvas.Fill(whole.Inset(Theme.line), radius - Theme.line, color.Darker(0.42f));
        var face = new Rect(Theme.line, sunk + Theme.line, size.x - 2 * Theme.line, size.y - Lip - 2 * Theme.line);
        canvas.Shade(face, radius - Theme.line, color.Lighter(0.18f), color.Darker(0.05f));
        DrawGloss(canvas, face);
    }

    /// <summary>Two tones: the upper part of the face catches the light, its edge most of all.</summary>
    private void DrawGloss(SKCanvas canvas, Rect face)
    {
        var inner = radius - Theme.line;
        canvas.ClipTo(face, inner);
        canvas.Fill(new(face.x - 20, face.y - face.height * 0.6f, face.width + 40, face.height * 1.08f), face.height * 0.5f,
            color.Lighter(0.6f).WithAlpha(0.32f));
        canvas.Restore();
        canvas.Line(face, inner, color.Lighter(0.75f).WithAlpha(0.6f), 2);
    }
}
