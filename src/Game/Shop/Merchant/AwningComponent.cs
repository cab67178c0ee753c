using KX;
using Stage.Drawing;
using Stage.Windows;

namespace VL2.Shop;

/// <summary>The roof over the merchant's goods, in the colours of his cart.</summary>
internal sealed class AwningComponent : WindowComponent
{
    public const float Height = 64;

    /// <summary>So far it reaches beyond the board below it.</summary>
    public const float Eaves = 14;

    private readonly AwningSurface cloth = new() { colors = (Color.Parse("#8a5fa8"), Color.Parse("#f4c84a")) };

    public override Vector2 Measure(Vector2 available) => new(available.x, Height);

    protected override void Draw(Painter painter) => painter.Draw(cloth, new(0, 0, size.x, size.y), Color.white);
}
