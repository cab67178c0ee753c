using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.UI.Components;

namespace VL2.Gameplay.Summary;

/// <summary>The portrait of one player of a match. Winners have a crown, and the local player's ally has a heart.</summary>
internal sealed class SidePortrait : WindowComponent
{
    private const float UsualSize = 56;

    private readonly PortraitComponent portrait = new();
    private readonly ImageComponent crown = new() { picture = "icon/crown" };
    private readonly ImageComponent heart = new() { picture = "sign/friend" };

    public SidePortrait()
    {
        Add(portrait);
        Add(crown.Align(Align.Start, Align.Start));
        Add(heart.Align(Align.End, Align.End));
    }

    public void SetSide(PlayedMatch match, PlayedMatch.Player side, bool isAlly = false)
    {
        heart.active = isAlly;
        portrait.SetHero(side.GetLook(), () => match.GetPalette(side));
        portrait.picture = side.GetPortrait(IconSize.Normal);
        crown.active = side.win;
    }

    /// <summary>The icons scale with the portrait.</summary>
    protected override void ArrangeParts()
    {
        var scale = size.y / UsualSize;
        crown.Size(36 * scale, 36 * scale).Margin((-14 * scale, -12 * scale, 0, 0));
        heart.Size(26 * scale, 26 * scale).Margin((0, 0, -4 * scale, -2 * scale));
        base.ArrangeParts();
    }
}
