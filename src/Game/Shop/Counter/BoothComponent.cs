using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;

namespace VL2.Shop;

/// <summary>Goods on a counter, before a wall of boards and under an awning.</summary>
internal class BoothComponent : WindowComponent, IFigure
{
    /// <summary>Room below the goods for the bar that shows how far they are scrolled.</summary>
    public const float BarRoom = 14;

    protected const float AwningHeight = 52, Post = 22;

    private const float Rim = 4;

    /// <summary>Between the awning and the goods. Lower booths have only room for these.</summary>
    private const float LeastHung = 70;

    private readonly WindowObject goods;
    private readonly float side;
    private readonly BackWallSurface wall = new();
    private readonly WoodSurface post = new(Theme.wood, Post / 3);
    private readonly CounterComponent counter = new();
    private AwningSurface awning = new();

    /// <summary>
    /// Of what hangs there: the frame that opens the market has enough to do with the goods, so one more comes in each later one. For a single
    /// picture there is no later.
    /// </summary>
    private int hung = Frame.IsLive ? 0 : int.MaxValue;

    /// <param name="side">Room beside the goods that a post of its own parts from them.</param>
    public BoothComponent(WindowObject goods, float side = 0)
    {
        (this.goods, this.side) = (goods, side);
        Add(counter.Align(Align.Stretch, Align.End));
        Add(goods.Margin((Post + side, AwningHeight, Post, Rim)));
    }

    /// <summary>Those of the awning.</summary>
    public (Color first, Color second) colors
    {
        get => awning.colors;
        set => awning = awning with { colors = value };
    }

    /// <summary>All of it, from the awning down.</summary>
    public Rect body => rect;

    /// <summary>So much of the wall is left free for what is written on it.</summary>
    public float headingWidth { get; init; } = 420;

    protected static float counterHeight => CounterComponent.Behind + ProductComponent.front + BarRoom + Rim;

    public override Vector2 Measure(Vector2 available)
    {
        counter.Height(counterHeight);
        return new(available.x, goods.Measure(available).y + AwningHeight + Rim);
    }

    /// <summary>Somebody who stands behind the counter.</summary>
    protected void AddBehind(WindowObject keeper) => Insert(0, keeper);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (hung < int.MaxValue) hung++;
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(wall, new(Post / 2, Post, size.x - Post, size.y - 2 * Post), Color.white);
        var (start, top, floor) = (side + Post + headingWidth, AwningHeight - Theme.gap, size.y - counterHeight + CounterComponent.Behind);
        var room = new Rect(start, top, size.x - Post - start, floor - ProductComponent.Tallest - Theme.smallGap - top);
        if (room.height >= LeastHung) HungThings.Draw(painter, room, hung);
    }

    /// <summary>Behind the posts the goods come and go.</summary>
    protected override void DrawOver(Painter painter)
    {
        base.DrawOver(painter);
        DrawPost(0);
        if (side > 0) DrawPost(side);
        DrawPost(size.x - Post);
        painter.Draw(awning, new(-Theme.smallGap, 0, size.x + 2 * Theme.smallGap, AwningHeight), Color.white);

        void DrawPost(float x) => painter.Draw(post, new(x, Post, Post, size.y - Post), Color.white);
    }
}
