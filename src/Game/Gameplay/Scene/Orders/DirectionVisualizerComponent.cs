using KX;
using Stage.Scene;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>
/// Shows where the units of one building would go: an arrow over the land, and steps on the road. When they are sent the arrow
/// shoots off after them.
/// </summary>
public sealed class DirectionVisualizerComponent : Node
{
    private const float GrowTime = 0.12f, SendTime = 0.3f, HideTime = 0.12f;

    /// <summary>How fast the head jumps to a target and back to the pointer, in parts of the way each second.</summary>
    private const float JumpSpeed = 30;

    /// <summary>The heads end around the building, so that it can be seen however many lead there.</summary>
    private static readonly Vector2 besideTarget = new(75, 45);

    private readonly Player actor;
    private readonly ArrowView arrow;
    private readonly TargetPointsView steps;
    private PointInfo? target;
    private Vector2 destination;

    /// <summary>How far the head still has to jump. The pointer itself it never loses.</summary>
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

    /// <param name="target">None: the arrow only leads to the place.</param>
    public void ShowArrow(Vector2 place, PointInfo? target)
    {
        destination = target == null ? place : target.position + (from.position - target.position).normalized * besideTarget;
        if (target != this.target && arrow.end > 0) jump = arrow.to - destination;
        this.target = target;
        arrow.colors = OrderColors.Find(actor, target);
        steps.Draw(from, target);
    }

    /// <param name="delay">Seconds for those who haven't seen the arrow before.</param>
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
