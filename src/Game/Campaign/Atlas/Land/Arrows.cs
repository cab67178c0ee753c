using KX;
using SkiaSharp;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Database;

namespace VL2.Campaign;

/// <summary>
/// Arrows that point at a map from its neighbours. Those from maps that the player has won are golden, and those from maps of enemies are red.
/// </summary>
internal sealed class Arrows : Node
{
    private const int MaxPerSide = 3;
    private const float Duration = 0.5f, End = 130, Longest = 330, MinRise = 0.3f, Tail = 13, Neck = 24, Head = 48, HeadLength = 78, Line = 12;

    /// <summary>The cosine of the angle below which two arrows count as coming from the same side, where they would overlap.</summary>
    private const float SameSide = 0.75f;

    /// <summary>Half the width of the name below a place, and how far below the place the name ends.</summary>
    private static readonly Vector2 caption = new(190, 200);

    /// <summary>Half the size of the battlefield's picture at the next map.</summary>
    private static readonly Vector2 battlefield = new(215, 160);

    private readonly List<(Vector2 from, Vector2 to, bool isOwn)> shown = [];
    private bool hasPicture;
    private float time;

    /// <param name="index">The map's index in the campaign. For a map that is already won, or for -1, no arrows are shown.</param>
    public void Point(CampaignMapInfo campaign, int index, Func<int, bool> isOwn, bool withEnemies)
    {
        shown.Clear();
        time = 0;
        if (index < 0 || isOwn(index)) return;
        hasPicture = index == NextMap.Find(campaign)?.index;
        var neighbours = campaign.zones.GetNeighbours(index);
        Add(neighbours.Where(isOwn), true);
        if (withEnemies) Add(neighbours.Where(other => !isOwn(other)), false);

        void Add(IEnumerable<int> others, bool own)
        {
            var to = CampaignLand.FindPlace(campaign, index);
            foreach (var from in others.Select(other => CampaignLand.FindPlace(campaign, other)).Take(MaxPerSide))
                if (!shown.Exists(other => Vector2.Dot((other.from - to).normalized, (from - to).normalized) > SameSide)) shown.Add((from, to, own));
        }
    }

    protected override void Update(float elapsed) => time = MathF.Min(Duration, time + elapsed);

    protected override void Draw(Painter painter)
    {
        var progress = Ease.OutBack(time / Duration);
        foreach (var (from, to, isOwn) in shown)
        {
            using var arrow = Build(from, to, progress);
            painter.Outline(arrow, Theme.outline, Line);
            painter.Area(arrow, isOwn ? Theme.accent : Theme.bad);
        }
    }

    /// <summary>
    /// Returns how far from the place an arrow has to end. An arrow from below stops at the place's name, and any other arrow at the battlefield's
    /// picture if there is one.
    /// </summary>
    private float FindRoom(Vector2 along)
    {
        if (along.y < MinRise && !hasPicture) return End;
        var board = along.y < MinRise ? battlefield : caption;
        return MathF.Max(End, MathF.Min(board.x / MathF.Abs(along.x), board.y / MathF.Abs(along.y)));
    }

    private SKPath Build(Vector2 from, Vector2 to, float progress)
    {
        var along = (to - from).normalized;
        var beside = new Vector2(-along.y, along.x);
        var end = to - along * FindRoom(along);
        var tail = end - along * MathF.Min((end - from).magnitude - End, Longest - End);
        var length = MathF.Max(HeadLength, (end - tail).magnitude * progress);
        var (tip, neck) = (tail + along * length, tail + along * (length - HeadLength));
        using var drawn = new SKPathBuilder();
        drawn.AddPoly([.. new[]
        {
            tail + beside * Tail, neck + beside * Neck, neck + beside * Head, tip, neck - beside * Head, neck - beside * Neck, tail - beside * Tail,
        }.Select(corner => corner.ToSkia())]);
        return drawn.Detach();
    }
}
