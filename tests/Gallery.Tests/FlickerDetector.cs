using System.Reflection;
using KX;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;

namespace Gallery.Tests;

/// <summary>
/// Watches a stage frame by frame, and reports parts that are visible only for a moment, or jump from one place to another. It examines the tree of
/// nodes, which takes a small part of the time needed to compare pixels.
/// </summary>
internal sealed class FlickerDetector
{
    /// <summary>Parts with a lower opacity aren't noticed.</summary>
    private const float Faint = 0.2f;

    private static readonly Dictionary<Type, bool> painting = [];

    private readonly FrameLoop stage;
    private readonly int first;
    private readonly Dictionary<Node, NodeHistory> parts = [];
    private readonly List<string> errors = [];
    private int frame;

    /// <param name="first">The first frame in which errors count.</param>
    public FlickerDetector(FrameLoop stage, int first = 1)
    {
        (this.stage, this.first) = (stage, first);
        stage.FrameEnded += _ => Look();
    }

    /// <summary>What has been found since the last call.</summary>
    public string[] Take()
    {
        string[] found = [.. errors];
        errors.Clear();
        return found;
    }

    private void Look()
    {
        frame++;
        Visit(stage.root, null, 1, Transform2D.identity, stage.root.rect);
        foreach (var part in parts.Values)
            if (part.FindError(frame) is { } error && frame > first) errors.Add($"in frame {frame - 1} {error}");
    }

    /// <returns>Whether the node or anything inside it is visible.</returns>
    private bool Visit(Node node, NodeHistory? parent, float alpha, in Transform2D around, Rect view)
    {
        if (!node.active || node.IsDestroyed) return false;
        alpha *= node.alpha * ((node as WindowObject)?.motion.alpha ?? 1) * ((node as ITintable)?.color.a ?? 1);
        if (alpha < Faint || node.scale.x == 0) return false;
        if (node is Camera camera) camera.WorldToScreen(default); // makes the camera update its transform, which it only does on demand
        if (!parts.TryGetValue(node, out var part)) parts.Add(node, part = new(node, parent));
        var transform = around.Of(node.localTransform);
        if (node is WindowObject { clipsParts: true }) view = view.Intersect(transform.ApplyToRect(node.rect));
        var isSeen = Paints(node) && node is not Label { text: "" };
        for (var i = 0; i < node.Children.Count; i++) isSeen |= Visit(node.Children[i], part, alpha, transform, view);
        if (!isSeen) return false;
        var seen = transform.ApplyToRect(node.rect);
        part.See(seen, isInView: node.size == Vector2.zero ? view.Contains(seen.position) : view.Overlaps(seen));
        return true;
    }

    /// <summary>Whether nodes of this type draw something themselves. All others are only containers.</summary>
    private static bool Paints(Node node)
    {
        var kind = node.GetType();
        if (painting.TryGetValue(kind, out var paints)) return paints;
        return painting[kind] = Array.Exists(["Draw", "DrawOver"], name => Find(name).DeclaringType != typeof(Node));

        MethodInfo Find(string name) => kind.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic, [typeof(Painter)])!;
    }
}
