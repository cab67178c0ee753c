using KX;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Trophies;

/// <summary>The picture of a trophy. A trophy that the player doesn't have is shown as an outline, and a rare trophy shines.</summary>
internal sealed class TrophyPicture : WindowComponent
{
    private const float ShadowHeight = 0.14f, ShineShare = 0.62f;

    private static readonly Color outline = Theme.outline.WithAlpha(0.3f);

    private ThingInfo? info;
    private bool isWon;
    private TextBlock? place;

    public override string? description => info == null ? null : $"{(isWon ? "image" : "outline")} {info.iconResource}";

    /// <param name="info">The trophy; null for an empty place in the showcase.</param>
    /// <param name="place">The number on the trophy, which is the owner's place in the season in which they won it; 0 for none.</param>
    public void SetInfo(ThingInfo? info, bool isWon = true, int place = 0)
    {
        (this.info, this.isWon) = (info, isWon);
        this.place = place > 0 ? Fonts.Layout(Localization.Write(place), Theme.badge, float.PositiveInfinity) : null;
    }

    protected override void Draw(Painter painter)
    {
        if (info == null) return;
        var side = MathF.Min(size.x, size.y);
        var frame = new Rect((size.x - side) / 2, (size.y - side) / 2, side, side);
        var picture = painter.pictures.Get(info.GetIconResource(IconSize.Large));
        if (!isWon)
        {
            painter.Draw(picture, frame, outline, outline);
            return;
        }
        if (info.isRare) painter.DrawGlow(size / 2, side * ShineShare, Theme.accent);
        painter.DrawShadow(new(frame.x, frame.yMax - side * ShadowHeight * 0.7f, side, side * ShadowHeight));
        painter.Draw(picture, frame, Color.white, Color.white);
        if (place != null) painter.Draw(place, new(frame.center.x - place.size.x / 2, frame.yMax - place.size.y), Theme.chalk);
    }
}
