using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;

namespace VL2.Campaign;

/// <summary>Somebody who makes trouble at a place, and looks out of it. Whoever beats them finds somebody else there.</summary>
internal sealed class SkirmishButtonComponent : PlaceButtonComponent
{
    private const float Width = 150, IconSize = 46;

    private static readonly ButtonSurface surface = new(Theme.bad, Theme.buttonRadius, false);

    public SkirmishButtonComponent(SkirmishPlace place) : base(Width)
    {
        this.place = place;
        icon.Size(IconSize, IconSize).Margin((0, (faceSize.y - IconSize) / 2 - 2));
        SetText(place.title);
    }

    public SkirmishPlace place { get; }

    protected override Vector2 faceSize => new(56, 56);

    /// <param name="isSeen">Whether the player has seen how the land around it was won.</param>
    public void SetInfo(Skirmish skirmish, bool isSeen)
    {
        var wasActive = active;
        active = isSeen && CampaignManager.IsOpened(skirmish);
        SetIcon(skirmish.hero.GetIconResource(Database.IconSize.Normal));
        if (active && !wasActive) motion.Appear();
    }

    protected override void Draw(Painter painter)
    {
        painter.Draw(surface, face, Color.white);
        base.Draw(painter);
    }
}
