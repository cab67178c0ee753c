using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>The smith, and how long he still works.</summary>
internal sealed class SmithComponent : WindowComponent
{
    private const float Least = 80;

    private readonly StandingFigureComponent figure = new() { picture = "villager/smith" };

    private readonly SmithTimeText time = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };

    public SmithComponent()
    {
        Add(figure);
        Add(time);
    }

    public override Vector2 Measure(Vector2 available) => new(Least, Least);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        time.active = SocialUtils.player.forge.secondsToNext != null;
    }

    protected override void ArrangeParts()
    {
        var line = time.Measure(size).y;
        time.Arrange(new(0, size.y - line, size.x, line));
        figure.Arrange(new(0, 0, size.x, size.y));
    }
}
