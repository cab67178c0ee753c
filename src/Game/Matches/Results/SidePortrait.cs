using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;

namespace VL2.Matches;

/// <summary>Who has led a side of a match. Winners wear a crown, and the player's ally a heart.</summary>
internal sealed class SidePortrait : WindowComponent
{
    private readonly PortraitComponent portrait = new();
    private readonly ImageComponent crown = new() { picture = "icon/crown" };
    private readonly ImageComponent heart = new() { picture = "sign/friend" };

    public SidePortrait()
    {
        Add(portrait);
        Add(crown.Size(36, 36).Align(Stage.Windows.Align.Start, Stage.Windows.Align.Start).Margin((-14, -12, 0, 0)));
        Add(heart.Size(26, 26).Align(Stage.Windows.Align.End, Stage.Windows.Align.End).Margin((0, 0, -4, -2)));
    }

    public void SetSide(PlayedMatch match, PlayedMatch.Player side, bool isAlly = false)
    {
        heart.active = isAlly;
        portrait.SetHero(side.FindHero(), () => match.GetPalette(side));
        crown.active = side.win;
    }
}
