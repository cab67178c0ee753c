using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Routes;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>
/// Shows where the units of a building would go: an arrow points there, and marks move along the road. When the units are sent, the arrow flies to
/// the target and disappears.
/// </summary>
public sealed class DirectionVisualizerComponent : Node
{
    private const float GrowTime = 0.12f, SendTime = 0.3f, HideTime = 0.12f;

    /// <summary>How fast the arrowhead jumps to a target and back to the pointer, as a multiple of the remaining distance per second.</summary>
    private const float JumpSpeed = 30;

    /// <summary>How far from the centre of the target the arrows end, so that they don't cover the building.</summary>
    private static readonly Vector2 besideTarget = new(75, 45);

    private readonly Player actor;
    private readonly ArrowView arrow;
    private readonly TargetPointsView steps;
    private PointInfo? target;
    private Vector2 destination;

    /// <summary>The remaining offset of the arrowhead while it jumps to a target or back to the pointer.</summary>
    private Vector2 jump;
    private float? toSend;
    private bool isHidden;

    public DirectionVisualizerComponent(GameplayComponent root, Player actor, PointInfo from)
    {
        (this.actor, this.from) = (actor, from);
        var arrowAlpha = actor.battle.parameters.visual.arrowAlpha;
        arrow = Add(new ArrowView { colors = OrderColors.Find(actor, null), from = from.position, end = 0, alpha = arrowAlpha });
        steps = root.layers.flat.Add(new TargetPointsView(root.pictures.Get("order/step"), actor));
    }

    public PointInfo from { get; }

    /// <param name="target">The building to which the arrow points; null to let it point at <paramref name="position"/>.</param>
    public void ShowArrow(Vector2 position, PointInfo? target)
    {
        destination = target == null ? position : target.position + (from.position - target.position).normalized * besideTarget;
        if (target != this.target && arrow.end > 0) jump = arrow.to - destination;
        this.target = target;
        arrow.colors = OrderColors.Find(actor, target);
        steps.Draw(from, target);
    }

    /// <param name="delay">Seconds for which the arrow stays before it flies to the target.</param>
    public void Send(float delay = 0) => toSend = delay;

    public void HideArrow() => isHidden = true;

    protected override void Update(float elapsed)
    {
        jump *= MathF.Exp(-JumpSpeed * elapsed);
        arrow.to = destination + jump;
        arrow.end = MathF.Min(1, arrow.end + elapsed / GrowTime);
        toSend -= elapsed;
        if (toSend <= 0) arrow.start += elapsed / SendTime;
        if (isHidden) alpha -= elapsed / HideTime;
        steps.alpha = alpha * (1 - arrow.start);
        if (arrow.start >= 1 || alpha <= 0) Destroy();
    }

    protected override void OnDestroyed() => steps.Destroy();
}

/// <summary>A curved arrow over the land. Its head pulses, and light runs along it.</summary>
public sealed class ArrowView : Node
{
    private const int Points = 40;
    private const float MaxHeight = 110, HeadLength = 62, HeadWidth = 54, Edge = 5, PulseTime = 0.45f;

    /// <summary>How far the shaft reaches into the head, so that there is no gap between them.</summary>
    private const float Overlap = 2;

    private readonly Ribbon edge, band;
    private readonly SKPoint[] head = new SKPoint[3];
    private float time;

    /// <summary>The size of the head, and how thick everything is; less than 1 in a short arrow.</summary>
    private float thickness;

    public ArrowView() => (edge, band) = (Add(new Ribbon()), Add(new Ribbon()));

    public required Gradient colors { get; set; }
    public Vector2 from { get; set; }
    public Vector2 to { get; set; }

    /// <summary>The drawn part of the arrow reaches from here to <see cref="end"/>, where 0 is the origin of the arrow and 1 its target.</summary>
    public float start { get; set; }
    public float end { get; set; } = 1;

    protected override void LateUpdate(float elapsed)
    {
        time += elapsed;
        var (tail, tip) = (FindPlace(start), FindPlace(end));
        var length = MathF.Max(1, Vector2.Distance(tail, tip));
        var pulse = 1 + 0.12f * MathF.Sin(time / PulseTime * MathF.PI);
        thickness = MathF.Min(1, length / 2 / (pulse * HeadLength));
        var headLength = thickness * pulse * HeadLength;
        var neck = float.Lerp(end, start, headLength / length);
        var ahead = (tip - FindPlace(neck)).normalized;
        PlaceHead(tip, ahead * headLength);
        FillShaft(tail, tip - ahead * (headLength - Overlap), ahead, neck);
    }

    /// <summary>Draws the outline of the head. The shaft then covers it where the two meet.</summary>
    protected override void Draw(Painter painter)
    {
        using var shape = CreateHead();
        painter.Outline(shape, Theme.outline, thickness * 2 * Edge);
    }

    protected override void DrawOver(Painter painter)
    {
        using var shape = CreateHead();
        painter.Area(shape, colors.Evaluate(end));
    }

    /// <param name="along">From the middle of the head's back to its tip.</param>
    private void PlaceHead(Vector2 tip, Vector2 along)
    {
        var side = new Vector2(-along.y, along.x) * (HeadWidth / 2 / HeadLength);
        (head[0], head[1], head[2]) = ((tip - along + side).ToSkia(), tip.ToSkia(), (tip - along - side).ToSkia());
    }

    private SKPath CreateHead()
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(head);
        return builder.Detach();
    }

    /// <summary>Bends the shaft so that it enters the head from straight behind.</summary>
    /// <param name="ahead">The direction of the head.</param>
    /// <param name="neck">The part of the arrow, from 0 to 1, at which the head begins.</param>
    private void FillShaft(Vector2 tail, Vector2 front, Vector2 ahead, float neck)
    {
        edge.Clear();
        band.Clear();
        var bend = front - ahead * (Vector2.Distance(tail, front) / 2);
        for (var i = 0; i <= Points; i++)
        {
            var part = i / (float)Points;
            var place = Vector2.Lerp(Vector2.Lerp(tail, bend, part), Vector2.Lerp(bend, front, part), part);
            var (along, width) = (float.Lerp(start, neck, part), 8 + 10 * neck * part);
            edge.Add(place, thickness * (width + 2 * Edge), Fade(Theme.outline, along));
            band.Add(place, thickness * width, Fade(Light(colors.Evaluate(float.Lerp(start, end, part)), along), along));
        }
    }

    /// <summary>
    /// A position on the arrow, which is curved upwards. Steep and short arrows are curved less: steep ones because the curve would hide their heads,
    /// and short ones because they are hardly longer than their heads.
    /// </summary>
    private Vector2 FindPlace(float along)
    {
        var length = Vector2.Distance(from, to);
        var height = MathF.Min(MaxHeight, MathF.Abs(to.x - from.x) * 0.3f * length / (length + HeadLength));
        return Vector2.Lerp(from, to, along) + new Vector2(0, 4 * along * (1 - along) * height);
    }

    private Color Light(Color color, float along)
        => Color.Lerp(color, Color.white, 0.5f * MathF.Pow(0.5f + 0.5f * MathF.Sin((along * 5 - time * 2) * MathF.Tau), 4));

    /// <summary>Fades the arrow in at the building where it starts.</summary>
    private static Color Fade(Color color, float along) => color.WithAlpha(float.Clamp(along * 5, 0, 1));
}

/// <summary>Marks that move along the road from a building to the target of its units.</summary>
public sealed class TargetPointsView(Picture picture, Player actor) : Node
{
    private const float Speed = 40;

    private readonly BattleParametersInfo.RouteVisualizer parameters = actor.battle.parameters.routeVisualizer;
    private readonly SpriteBatch steps = new();
    private Route? route;
    private bool direction;
    private float time;

    /// <param name="to">The building to which the units would go; null for no marks.</param>
    public void Draw(PointInfo from, PointInfo? to)
    {
        var before = route;
        route = to == null ? null : actor.battle.units.FindWay(from, to, out direction);
        if (route != before) time = 0;
    }

    protected override void OnCreated() => Add(steps);

    protected override void Update(float elapsed)
    {
        time += elapsed;
        steps.Clear();
        if (route == null) return;
        var lane = route.spline.subSplines[0];
        var reached = MathF.Min(lane.length, time / parameters.pathFadeDuration * lane.length);
        for (var walked = time * Speed % parameters.pathPointDistance; walked < reached; walked += parameters.pathPointDistance)
            steps.Add(Place(lane.GetPosition(direction ? walked : lane.length - walked, out _), lane.GetAlpha(walked)));
    }

    private Quad Place(Vector2 position, float alpha)
    {
        var size = parameters.arrowScaleMain;
        return new()
        {
            picture = picture,
            position = position,
            scale = new(size.x / picture.size.x, size.y / picture.size.y),
            color = actor.info.GetPalette()!.arrow.pointsColor.WithAlpha(alpha),
            owner = Color.white,
        };
    }
}

internal static class OrderColors
{
    /// <summary>The colours of an order's arrow, from its start to its head.</summary>
    public static Gradient Find(Player owner, PointInfo? target)
    {
        var colors = owner.info.GetPalette()!.arrow;
        return target == null || target.owner == owner ? colors.arrowColor
            : owner.battle.players.InAlliance(owner, target.owner) ? colors.arrowColorAlly
            : colors.arrowColorEnemy;
    }
}
