using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;
using VL2.People;
using VL2.Profiles;

namespace VL2.Matches.Replays;

/// <summary>One of those who have fought in a match. A press leads to their profile.</summary>
internal sealed class ReplaysItemPlayerComponent : ButtonComponent
{
    private const float PortraitSize = 52, BadgeSize = 26, NameWidth = 92;

    /// <summary>A narrower screen has no room for names beside the rest of a match.</summary>
    private const float LeastScreen = 1100;

    private readonly SidePortrait portrait = new();
    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent username = new() { role = TextRole.Small, maxLines = 2, bestFit = true, textAlign = TextAlign.Center };

    public ReplaysItemPlayerComponent()
    {
        (kind, layout, padding) = (ButtonKind.Bare, new LineLayout(true, 2), 0);
        box.minimum = default;
        var place = Add(new Group().Size(PortraitSize, PortraitSize).Align(Align.Center));
        place.Add(portrait);
        place.Add(badge.Margin((-BadgeSize / 2, 0, 0, 0)).Align(Align.Start, Align.End));
        Add(username.Width(NameWidth));
    }

    public override string description => $"button \"{username.text}\"";

    public void SetInfo(PlayedMatch match, PlayedMatch.Player player)
    {
        portrait.SetSide(match, player);
        badge.SetInfo(player.league);
        username.SetValue(match.GetName(player));
        skipsNavigation = !ProfilePopupScreen.CanOpen(player.userId);
        SetCallback(() =>
        {
            if (!skipsNavigation) ProfilePopupScreen.Open(player.userId);
            else FindUp<ReplaysItemComponent>()!.OnClick(); // who has no profile is a part of the row
        });
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        username.active = WindowSystem.screen.width >= LeastScreen;
    }
}
