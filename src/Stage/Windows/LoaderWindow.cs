using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows.Layout;

namespace Stage.Windows;

/// <summary>The plain loader: a shade over everything, and a ring of dots that runs round.</summary>
public sealed class LoaderWindow : LayoutWindow
{
    protected override void BuildLayout(Ui ui)
        => ui.Root(ui.Panel(new Ring().Size(110, 110)).Align(Align.Center, Align.Center));

    protected override void Draw(Painter painter) => painter.Fill(rect, Theme.shade);

    private sealed class Ring : WindowComponent
    {
        private const int Dots = 8;
        private const float DotSize = 18;

        protected override void Draw(Painter painter)
        {
            var head = (float)(Frame.RealTime % 1) * Dots;
            for (var i = 0; i < Dots; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Dots);
                var place = size / 2 + new Vector2(cos, sin) * (size.x - DotSize) / 2;
                var brightness = 1 - (head - i + Dots) % Dots / Dots;
                painter.Fill(new(place.x - DotSize / 2, place.y - DotSize / 2, DotSize, DotSize),
                    Theme.wood.WithAlpha(0.15f + 0.85f * brightness), DotSize / 2);
            }
        }
    }
}
