using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;

/// <summary>
/// Tweens that are needed everywhere. Without a start value they begin at what the node shows now; a node that is
/// destroyed meanwhile is left alone.
/// </summary>
public static class TweenerExt
{
    public static Tweener.Tween<Node> addTweenAnchoredPosition(this Tweener tweener, Node node, float duration, Vector2 end)
        => tweener.addTweenAnchoredPosition(node, duration, node.position, end);

    public static Tweener.Tween<Node> addTweenAnchoredPosition(
        this Tweener tweener, Node node, float duration, Vector2 start, Vector2 end)
        => tweener.AddProgress(node, duration, (target, t) => target.position = Vector2.Lerp(start, end, t));

    public static Tweener.Tween<Node> addTweenScale(this Tweener tweener, Node node, float duration, Vector2 end)
        => tweener.addTweenScale(node, duration, node.scale, end);

    public static Tweener.Tween<Node> addTweenScale(this Tweener tweener, Node node, float duration, Vector2 start, Vector2 end)
        => tweener.AddProgress(node, duration, (target, t) => target.scale = Vector2.Lerp(start, end, t));

    public static Tweener.Tween<T> addTweenColor<T>(this Tweener tweener, T graphic, float duration, Color end)
        where T : Node, IGraphic
        => tweener.addTweenColor(graphic, duration, graphic.color, end);

    public static Tweener.Tween<T> addTweenColor<T>(this Tweener tweener, T graphic, float duration, Color start, Color end)
        where T : Node, IGraphic
        => tweener.AddProgress(graphic, duration, (target, t) => target.color = Color.Lerp(start, end, t));

    /// <summary>In degrees. Easings that overshoot turn the node beyond its end and back.</summary>
    public static Tweener.Tween<Node> addTweenZRotation(this Tweener tweener, Node node, float duration, float end)
        => tweener.addTweenZRotation(node, duration, node.angle, end);

    public static Tweener.Tween<Node> addTweenZRotation(this Tweener tweener, Node node, float duration, float start, float end)
        => tweener.addTween(node, duration, start, end).onUpdate(SetAngle);

    /// <summary>Fades the node with all below it.</summary>
    public static Tweener.Tween<Node> addTweenAlpha(this Tweener tweener, Node node, float duration, float end)
        => tweener.addTweenAlpha(node, duration, EngineObject.Exists(node) ? node.alpha : 0, end);

    public static Tweener.Tween<Node> addTweenAlpha(this Tweener tweener, Node node, float duration, float start, float end)
        => tweener.addTween(node, duration, start, end).onUpdate(SetAlpha);

    /// <summary>Counts in whole numbers and hands each to the listener, which shows it.</summary>
    public static Tweener.Tween<Node> addTweenCount(
        this Tweener tweener, Node text, float duration, long start, long end, Action<long> onValue)
        => tweener.addTween(text, duration, 0, 1).onUpdate((_, t) => onValue(KX.Math.Lerp(start, end, t)));

    private static void SetAngle(Node node, float value)
    {
        if (EngineObject.Exists(node)) node.angle = value;
    }

    private static void SetAlpha(Node node, float value)
    {
        if (EngineObject.Exists(node)) node.alpha = float.Clamp(value, 0, 1);
    }

    /// <summary>Reports the way from 0 to 1. Easings that overshoot stop at both ends.</summary>
    private static Tweener.Tween<T> AddProgress<T>(this Tweener tweener, T node, float duration, Action<T, float> apply)
        where T : Node
        => tweener.addTween(node, duration, 0, 1).onUpdate((target, value) =>
        {
            if (EngineObject.Exists(target)) apply(target, float.Clamp(value, 0, 1));
        });
}
