using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Goods on a counter, in front of a wall and below an awning.</summary>
internal class BoothComponent : WindowComponent, IForegroundFigure
{
    /// <summary>The space for the scroll bar below the goods.</summary>
    public const float BarRoom = 14;

    protected const float AwningHeight = 52, Post = 22;

    private const float Rim = 4;

    /// <summary>The minimum height between the awning and the goods for decorations. Lower booths have no decorations.</summary>
    private const float MinDecorationHeight = 70;

    private readonly WindowObject goods;
    private readonly float side;
    private readonly BackWallSurface wall = new();
    private readonly WoodSurface post = new(Theme.wood, Post / 3);
    private readonly CounterComponent counter = new();
    private AwningSurface awning = new();

    /// <summary>The maximum number of decorations to draw. It grows by one per frame, to reduce the work in the first frame.</summary>
    private int hung = Frame.IsRealTime ? 0 : int.MaxValue;

    /// <param name="side">The width of an area to the left of the goods, which is separated by a post.</param>
    public BoothComponent(WindowObject goods, float side = 0)
    {
        (this.goods, this.side) = (goods, side);
        Add(counter.Align(Align.Stretch, Align.End));
        Add(goods.Margin((Post + side, AwningHeight, Post, Rim)));
    }

    /// <summary>The colours of the awning's stripes.</summary>
    public (Color first, Color second) colors
    {
        get => awning.colors;
        set => awning = awning with { colors = value };
    }

    /// <summary>The opaque area of the booth, from the awning down.</summary>
    public Rect body => rect;

    /// <summary>The width of the wall that is kept free for the heading.</summary>
    public float headingWidth { get; init; } = 420;

    protected static float counterHeight => CounterComponent.Behind + ProductComponent.front + BarRoom + Rim;

    public override Vector2 Measure(Vector2 available)
    {
        counter.Height(counterHeight);
        return new(available.x, goods.Measure(available).y + AwningHeight + Rim);
    }

    /// <summary>Adds a component behind the counter.</summary>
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
        var area = new Rect(start, top, size.x - Post - start, floor - ProductComponent.MaxHeight - Theme.smallGap - top);
        if (area.height >= MinDecorationHeight) HangingDecorations.Draw(painter, area, hung);
    }

    /// <summary>Draws the posts and the awning last, because the goods scroll behind them.</summary>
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

/// <summary>The counter of a booth: a thick board for the goods, with planks in front for names and prices.</summary>
internal sealed class CounterComponent : WindowComponent
{
    /// <summary>The height of the board's visible part behind the goods.</summary>
    public const float Behind = 18;

    private const float Thickness = 44;

    private readonly WoodSurface front = new(Color.Lerp(Theme.wood, Theme.outline, 0.16f), Theme.buttonRadius);
    private readonly PlankSurface board = new(Theme.wood);

    protected override void Draw(Painter painter)
    {
        painter.Draw(front, new(0, Thickness / 2, size.x, size.y - Thickness / 2), Color.white);
        painter.Draw(board, new(0, 0, size.x, Thickness), Color.white);
    }
}

/// <summary>Decorations that hang from the roof of a booth. They are darkened, so that they don't distract from the goods.</summary>
internal static class HangingDecorations
{
    private const float Width = 63, Height = 105, Gap = 58, GlowRadius = 74;

    /// <summary>The greatest difference in the length of the cords. The awning hides their upper ends.</summary>
    private const float Sway = 17;

    private static readonly PictureId lantern = "market/lantern";
    private static readonly PictureId[] all = ["market/garlic", "market/pan", lantern, "market/lavender", "market/sausages"];
    private static readonly Color shade = Color.Parse("#b79a86"), lit = Color.Parse("#f2dcc4");

    /// <param name="area">The area for the decorations, above the goods.</param>
    /// <param name="most">The maximum number of decorations.</param>
    public static void Draw(Painter painter, Rect area, int most)
    {
        var height = MathF.Min(Height, area.height);
        var width = Width * height / Height;
        for (var i = 0; i < most; i++)
        {
            var bounds = new Rect(area.x + i * (width + Gap), area.y - Sway * (i * 2 % 3) / 2, width, height);
            if (bounds.xMax > area.xMax) return;
            var thing = all[i % all.Length];
            if (thing == lantern) painter.DrawGlow(bounds.center + new Vector2(0, height * 0.2f), GlowRadius, Theme.accent.WithAlpha(0.5f));
            painter.Draw(painter.pictures.Get(thing), bounds, thing == lantern ? lit : shade, Color.white);
        }
    }
}
