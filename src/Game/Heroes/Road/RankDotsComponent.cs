using KX;
using Stage.Drawing;
using Stage.Windows;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>One dot for each rank of a hero's road: which are reached, which one is looked at, and where rewards wait. Those with a pass are stars.</summary>
internal sealed class RankDotsComponent : WindowComponent
{
    private const float Pause = 34, Radius = 7, Star = 30, Mark = 6;

    private HeroTrophyRoad? road;
    private int reached, shown;

    public RankDotsComponent() => box.minimum = new(0, Star);

    public void SetInfo(HeroTrophyRoad road, int reached, int shown) => (this.road, this.reached, this.shown) = (road, reached, shown);

    protected override void Draw(Painter painter)
    {
        if (road == null) return;
        for (var i = 0; i < road.ranks.Length; i++)
            DrawDot(painter, road.ranks[i], new(size.x / 2 + (i - (road.ranks.Length - 1) / 2f) * Pause, size.y / 2));
    }

    private void DrawDot(Painter painter, HeroTrophyRoadRank rank, Vector2 place)
    {
        var scale = rank.rank == shown ? 1.3f : 1;
        if (rank.hasPass) painter.Draw(painter.pictures.Get("icon/star"), Around(place, Star / 2 * scale), Color.white, Color.white);
        else DrawDisc(painter, place, Radius * scale, rank.rank == shown ? Theme.chalk : rank.rank <= reached ? Theme.good : Theme.hollow);
        if (rank.notTakenCount > 0) DrawDisc(painter, place + new Vector2(Radius, -Radius) * scale, Mark, Theme.bad);
    }

    private static void DrawDisc(Painter painter, Vector2 middle, float radius, Color color)
    {
        painter.Fill(Around(middle, radius), color, radius);
        painter.Stroke(Around(middle, radius), Theme.outline, Theme.line, radius);
    }

    private static Rect Around(Vector2 middle, float radius) => new(middle.x - radius, middle.y - radius, 2 * radius, 2 * radius);
}
