using KX;
using Stage.Scene;
using Stage.Windows;

namespace Gallery.Tests;

/// <summary>What was seen of a node in the last frames: enough to tell what a player would see as a flash or a jump.</summary>
/// <param name="parent">What it lies in. A part that moves together with that stays where it is.</param>
internal sealed class SeenPart(Node node, SeenPart? parent)
{
    /// <summary>Something that comes and goes within so many frames is a flash, and a gap when it goes and comes.</summary>
    private const int Flash = 3;

    /// <summary>How far a part has to get from one frame to the next for the eye to lose it, in units of the screen.</summary>
    private const float Leap = 12;

    /// <summary>A leap is no part of a movement if the part moves less than this share of it before and after.</summary>
    private const float Rest = 0.3f;

    private Rect beforeLast, last, now;
    private float lastMove, moveBefore;

    /// <summary>How far it has got since the last frame, with all that it lies in.</summary>
    private float way;
    private bool isSeen, wasSeen, isInView;

    /// <summary>For how many frames it has been seen, or not been seen.</summary>
    private int frames = Flash + 1;

    /// <summary>
    /// The last frame in which something was wrong with it or one of its parts. One fault moves many of them, and the first says enough.
    /// </summary>
    private int toldIn;

    /// <summary>Notes that it is seen in this frame.</summary>
    /// <param name="place">Where on the screen.</param>
    /// <param name="isInView">Whether it lies on the screen, and in the view of all lists around it. What is scrolled away may leap about.</param>
    public void See(Rect place, bool isInView) => (isSeen, this.isInView, beforeLast, last, now) = (true, isInView, last, now, place);

    /// <summary>Ends a frame, and tells what is wrong with the one before it.</summary>
    public string? FindFault(int frame)
    {
        var fault = isSeen == wasSeen ? isSeen ? FindLeap() : null : Turn();
        (wasSeen, isSeen) = (isSeen, false);
        frames++;
        if (fault == null || IsTold(frame)) return null;
        toldIn = frame;
        parent?.toldIn = frame;
        return $"{this} in {parent} {fault}";
    }

    private bool IsTold(int frame) => toldIn == frame || parent?.IsTold(frame) == true;

    /// <summary>It has come or gone.</summary>
    private string? Turn()
    {
        var fault = frames > Flash ? null : isSeen ? $"is gone for {frames} frames" : $"is there for only {frames} frames, at {Write(now)}";
        (frames, lastMove, moveBefore, way) = (0, 0, 0, 0);
        return fault;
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

    /// <summary>What grows or shrinks keeps one of its edges or its middle where it is.</summary>
    private static float Measure(Rect from, Rect to)
        => MathF.Max(Measure(from.x, from.xMax, to.x, to.xMax), Measure(from.y, from.yMax, to.y, to.yMax));

    private static float Measure(float begin, float end, float newBegin, float newEnd)
        => MathF.Min(MathF.Min(MathF.Abs(newBegin - begin), MathF.Abs(newEnd - end)), MathF.Abs(newBegin + newEnd - begin - end) / 2);

    private static string Write(Rect place) => $"({place.x:0}, {place.y:0})";

    public override string ToString()
        => node is WindowObject { description: { } words } ? $"{node} {words}" : node is Label label ? $"{node} \"{label.text}\"" : $"{node}";
}
