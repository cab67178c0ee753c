using KX;
using Stage.Windows;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>The smith behind the counter.</summary>
internal sealed class SmithComponent : WindowComponent
{
    private const float Least = 80, Largest = 220;

    private readonly HeroFigure figure = new() { picture = "villager/smith" };

    public SmithComponent() => Add(figure);

    public override Vector2 Measure(Vector2 available) => new(Least, Least);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        figure.Arrange(new((size.x - side) / 2, size.y - side, side, side));
    }
}
