using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Profiles;

namespace VL2.Shop;

/// <summary>
/// The stall itself: its keeper, and the counter on which the goods move along under an awning.
/// </summary>
internal sealed class StandComponent : WindowComponent
{
    private const float AwningHeight = 52, CounterHeight = 94, Post = 22, Sunk = 10, Rim = 4;

    private readonly WindowObject goods;
    private readonly BackWallSurface wall = new();
    private readonly WoodSurface post = new(Theme.wood, Post / 3);
    private AwningSurface awning = new();

    public StandComponent(WindowObject goods)
    {
        this.goods = goods;
        Add(keeper.Width(KeeperComponent.Width).Align(Align.Start, Align.Stretch)
            .Margin((Post, AwningHeight, 0, CounterHeight - Sunk)));
        Add(new PanelComponent(PanelKind.Wood).Height(CounterHeight).Align(Align.Stretch, Align.End));
        Add(goods.Margin((2 * Post + KeeperComponent.Width, AwningHeight, Post, Rim)));
    }

    public KeeperComponent keeper { get; } = new();

    /// <summary>In a low window the keeper makes himself small.</summary>
    public override Vector2 Measure(Vector2 available) => new(available.x, goods.Measure(available).y + AwningHeight + Rim);

    protected override void Draw(Painter painter) => painter.Draw(wall, new(Post / 2, Post, size.x - Post, size.y - 2 * Post), Color.white);

    /// <summary>In the colours of the leader's people.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        awning = awning with { colors = awning.colors with { first = HeroesManager.instance.leader.race!.uiColor } };
    }

    /// <summary>Behind the posts the goods come and go.</summary>
    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        foreach (var x in (float[])[0, Post + KeeperComponent.Width, size.x - Post])
            painter.Draw(post, new(x, Post, Post, size.y - Post), Color.white);
        painter.Draw(awning, new(-Theme.smallGap, 0, size.x + 2 * Theme.smallGap, AwningHeight), Color.white);
    }
}
