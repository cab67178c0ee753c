using KX;
using Stage.Drawing;

namespace Stage.Windows.Components;

// A number at its corner: so many things wait behind it.
public partial class ButtonComponent
{
    private const float BadgeHeight = 30;
    private const int MostShown = 99;

    private int count;
    private TextBlock? badge;

    /// <param name="count">Below 1 there is no badge.</param>
    public void SetCount(int count)
    {
        if (count == this.count) return;
        this.count = count;
        badge = count < 1 ? null : Fonts.Layout(count > MostShown ? $"{MostShown}+" : $"{count}", Theme.badge, float.PositiveInfinity);
    }

    /// <summary>It lies over the edge, so that it takes no room from the caption.</summary>
    protected override void DrawOver(Painter painter)
    {
        if (badge == null) return;
        var width = MathF.Max(BadgeHeight, badge.size.x + Theme.gap);
        var place = new Rect(size.x - width + Theme.smallGap, -Theme.smallGap, width, BadgeHeight);
        painter.Fill(place, Theme.bad, BadgeHeight / 2);
        painter.Stroke(place, Theme.outline, Theme.line, BadgeHeight / 2);
        painter.Draw(badge, place.center - badge.size / 2, Theme.chalk);
    }
}
