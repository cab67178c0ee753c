using KX;
using KX.Engine;
using Stage.Drawing;

namespace Stage.Windows.Components;

/// <summary>A rotating ring of dots, shown while waiting.</summary>
public sealed class WaitingComponent : WindowComponent
{
    private const int Dots = 8;

    public WaitingComponent() => box.minimum = new(110, 110);

    public override string? description => "waiting";

    protected override void Draw(Painter painter)
    {
        var dot = size.x / 6;
        var head = (float)(Frame.RealTime % 1) * Dots;
        for (var i = 0; i < Dots; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Dots);
            var place = size / 2 + new Vector2(cos, sin) * (size.x - dot) / 2;
            var brightness = 1 - (head - i + Dots) % Dots / Dots;
            painter.Fill(new(place.x - dot / 2, place.y - dot / 2, dot, dot),
                Theme.wood.WithAlpha(0.15f + 0.85f * brightness), dot / 2);
        }
    }
}
