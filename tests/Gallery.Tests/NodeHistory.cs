using KX;
using Stage.Scene;
using Stage.Windows;

namespace Gallery.Tests;

/// <summary>Remembers how a node looked in the last frames. That is enough to find what players would see as a flash or a jump.</summary>
/// <param name="parent">The node that contains this one. A part that moves together with it counts as resting.</param>
internal sealed class NodeHistory(Node node, NodeHistory? parent)
{
    /// <summary>A part that appears and disappears again within this number of frames is a flash; the other way round, it's a gap.</summary>
    private const int Flash = 3;

    /// <summary>How far a part must move from one frame to the next for the eye to lose it, in units of the screen.</summary>
    private const float Leap = 12;

    /// <summary>A jump is just part of a longer movement if the part moves by at least this share of it in the frame before or after.</summary>
    private const float Rest = 0.3f;

    private Rect beforeLast, last, now;
    private float lastMove, moveBefore;

    /// <summary>How far the part has moved since the last frame, including the movement of everything that contains it.</summary>
    private float way;
    private bool isSeen, wasSeen, isInView;

    /// <summary>For how many frames the part has been visible, or invisible.</summary>
    private int frames = Flash + 1;

    /// <summary>
    /// The last frame in which an error was reported for this part or one inside it. A single error can move many parts, so only the first one is
    /// reported.
    /// </summary>
    private int lastReport;

    /// <summary>Records that the part is visible in this frame.</summary>
    /// <param name="bounds">Its place on the screen.</param>
    /// <param name="isInView">
    /// Whether it's on the screen, and in the visible area of all lists around it. Parts that have been scrolled away may jump.
    /// </param>
    public void See(Rect bounds, bool isInView) => (isSeen, this.isInView, beforeLast, last, now) = (true, isInView, last, now, bounds);

    /// <summary>Ends a frame, and reports what was wrong with the one before it.</summary>
    public string? FindError(int frame)
    {
        var error = isSeen == wasSeen ? isSeen ? FindLeap() : null : Turn();
        (wasSeen, isSeen) = (isSeen, false);
        frames++;
        if (error == null || IsReported(frame)) return null;
        lastReport = frame;
        parent?.lastReport = frame;
        return $"{this} in {parent} {error}";
    }

    private bool IsReported(int frame) => lastReport == frame || parent?.IsReported(frame) == true;

    /// <summary>The part has appeared or disappeared.</summary>
    private string? Turn()
    {
        var error = frames > Flash ? null : isSeen ? $"is gone for {frames} frames" : $"is there for only {frames} frames, at {Write(now)}";
        (frames, lastMove, moveBefore, way) = (0, 0, 0, 0);
        return error;
    }

    private string? FindLeap()
    {
        way = Measure(last, now);
        var move = MathF.Max(0, way - (parent?.way ?? 0));
        var (leap, before) = (lastMove, moveBefore);
        (moveBefore, lastMove) = (lastMove, move);
        if (leap < Leap || !isInView) return null;
        if (MathF.Max(before, move) < Rest * leap) return $"leaps from {Write(beforeLast)} to {Write(last)}";
        return Measure(beforeLast, now) < Rest * leap ? $"hops from {Write(beforeLast)} to {Write(last)} and back" : null;
    }

    /// <summary>
    /// How far a part has moved. When it only grows or shrinks, one of its edges or its middle stays in place, and it counts as resting.
    /// </summary>
    private static float Measure(Rect from, Rect to)
        => MathF.Max(Measure(from.x, from.xMax, to.x, to.xMax), Measure(from.y, from.yMax, to.y, to.yMax));

    private static float Measure(float begin, float end, float newBegin, float newEnd)
        => MathF.Min(MathF.Min(MathF.Abs(newBegin - begin), MathF.Abs(newEnd - end)), MathF.Abs(newBegin + newEnd - begin - end) / 2);

    private static string Write(Rect bounds) => $"({bounds.x:0}, {bounds.y:0})";

    public override string ToString()
        => node is WindowObject { description: { } words } ? $"{node} {words}" : node is Label label ? $"{node} \"{label.text}\"" : $"{node}";
}
