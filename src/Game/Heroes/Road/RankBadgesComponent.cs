using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>The badges of all ranks: which are reached, which one is looked at, and where rewards wait. Those with a pass wear a star.</summary>
internal sealed class RankBadgesComponent : WindowComponent
{
    private const float Pause = 56, Badge = 44, Chosen = 1.3f, Star = 22, Mark = 8;

    private HeroTrophyRoad? road;
    private int reached, shown;

    public void SetInfo(HeroTrophyRoad road, int reached, int shown)
    {
        (this.road, this.reached, this.shown) = (road, reached, shown);
        box.minimum = new(Pause * road.ranks.Length, Badge * Chosen);
    }

    protected override void Draw(Painter painter)
    {
        if (road == null) return;
        for (var i = 0; i < road.ranks.Length; i++)
            DrawBadge(painter, road.ranks[i], new(size.x / 2 + (i - (road.ranks.Length - 1) / 2f) * Pause, size.y / 2));
    }

    private void DrawBadge(Painter painter, HeroTrophyRoadRank rank, Vector2 middle)
    {
        var radius = Badge / 2 * (rank.rank == shown ? Chosen : 1);
        painter.Draw(painter.pictures.Get($"rank/{rank.rank}"), Around(middle, radius), Color.white, Color.white,
            rank.rank <= reached ? Look.Normal : Look.Grey);
        if (rank.hasPass)
            painter.Draw(painter.pictures.Get("icon/star"), Around(middle + new Vector2(0, radius * 0.8f), Star / 2), Color.white, Color.white);
        if (rank.notTakenCount == 0) return;
        var mark = Around(middle + new Vector2(radius, -radius) * 0.7f, Mark);
        painter.Fill(mark, Theme.bad, Mark);
        painter.Stroke(mark, Theme.outline, Theme.line, Mark);
    }

    private static Rect Around(Vector2 middle, float radius) => new(middle.x - radius, middle.y - radius, 2 * radius, 2 * radius);
}
