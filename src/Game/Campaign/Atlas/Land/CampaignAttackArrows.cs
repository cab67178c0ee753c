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
internal sealed class CampaignAttackArrows : Node
{
    private const int MaxPerSide = 3;
    private const float Duration = 0.5f, Tail = 13, Neck = 24, Head = 48, HeadLength = 78, Line = 12;

    /// <summary>The cosine of the angle below which two arrows count as coming from the same side, where they would overlap.</summary>
    private const float SameSide = 0.75f;

    private readonly List<(Vector2 from, Vector2 to, bool isOwn)> ways = [];
    private readonly List<(Vector2 tail, Vector2 tip, bool isOwn)> shown = [];
    private float time;

    /// <summary>The areas of the land that the buttons of all places cover. No arrow is drawn there.</summary>
    public Rect[] places
    {
        private get;
        set
        {
            field = value;
            Place();
        }
    } = [];

    /// <summary>The ends of all arrows, in the coordinates of the land.</summary>
    public IReadOnlyList<(Vector2 tail, Vector2 tip, bool isOwn)> placed => shown;

    /// <param name="index">The map's index in the campaign. For a map that is already won, or for -1, no arrows are shown.</param>
    public void Point(CampaignMapInfo campaign, int index, Func<int, bool> isOwn, bool withEnemies)
    {
        ways.Clear();
        time = 0;
        if (index >= 0 && !isOwn(index))
        {
            var neighbours = FindNeighbours(campaign, index, isOwn);
            Add(neighbours.Where(isOwn), true);
            if (withEnemies) Add(neighbours.Where(other => !isOwn(other)), false);
        }
        Place();

        void Add(IEnumerable<int> others, bool own) => ways.AddRange(others.Take(MaxPerSide)
            .Select(other => (CampaignLand.GetPosition(campaign, other), CampaignLand.GetPosition(campaign, index), own)));
    }

    protected override void Update(float elapsed) => time = MathF.Min(Duration, time + elapsed);

    protected override void Draw(Painter painter)
    {
        var progress = Ease.OutBack(time / Duration);
        foreach (var (tail, tip, isOwn) in shown)
        {
            using var arrow = Build(tail, tip, progress);
            painter.Outline(arrow, Theme.outline, Line);
            painter.Area(arrow, isOwn ? Theme.accent : Theme.bad);
        }
    }

    /// <summary>The neighbours of a map. No road leads to some hidden maps: then it is the nearest map that the player has won.</summary>
    private static IReadOnlyList<int> FindNeighbours(CampaignMapInfo campaign, int index, Func<int, bool> isOwn)
    {
        if (campaign.territories.GetNeighbours(index) is { Count: > 0 } neighbours) return neighbours;
        var position = CampaignLand.GetPosition(campaign, index);
        return [.. Enumerable.Range(0, campaign.maps.Length).Where(isOwn)
            .OrderBy(other => Vector2.Distance(CampaignLand.GetPosition(campaign, other), position)).Take(1)];
    }

    private void Place()
    {
        shown.Clear();
        var room = new ArrowPlacement(places);
        foreach (var (from, to, isOwn) in ways)
        {
            var (tail, tip) = room.Find(from, to);
            if (!shown.Exists(other => Vector2.Dot((other.tail - other.tip).normalized, (tail - tip).normalized) > SameSide))
                shown.Add((tail, tip, isOwn));
        }
    }

    private static SKPath Build(Vector2 tail, Vector2 tip, float progress)
    {
        var along = (tip - tail).normalized;
        var beside = new Vector2(-along.y, along.x);
        var length = MathF.Max(HeadLength, (tip - tail).magnitude * progress);
        var (end, neck) = (tail + along * length, tail + along * (length - HeadLength));
        using var path = new SKPathBuilder();
        path.AddPoly([.. new[]
        {
            tail + beside * Tail, neck + beside * Neck, neck + beside * Head, end, neck - beside * Head, neck - beside * Neck, tail - beside * Tail,
        }.Select(corner => corner.ToSkia())]);
        return path.Detach();
    }
}
