using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Heroes;

/// <summary>A horseshoe for each trick that the smith can learn. Those that he knows are of gold.</summary>
internal sealed class TricksComponent : WindowComponent
{
    private const float Largest = 26, UnknownAlpha = 0.4f;

    private static readonly Color unknown = Color.Parse("#3d2a1e");

    private int known, all = 1;

    public void SetInfo(int known, int all) => (this.known, this.all) = (known, int.Max(1, all));

    public override Vector2 Measure(Vector2 available) => new(MathF.Min(available.x, Largest * all), Largest);

    protected override void Draw(Painter painter)
    {
        var side = MathF.Min(Largest, size.x / all);
        var shoe = painter.pictures.Get("smithy/horseshoe");
        for (var i = 0; i < all; i++)
        {
            var place = new Rect(i * side, (size.y - side) / 2, side, side).Inset(1);
            painter.Draw(shoe, place, i < known ? Color.white : unknown.WithAlpha(UnknownAlpha), Color.white);
        }
    }
}
