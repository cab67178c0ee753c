using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Story;

namespace VL2.Matches.Replays;

/// <summary>One of those who have fought in a match.</summary>
internal sealed class ReplaysItemPlayerComponent : WindowComponent
{
    private const float PortraitSize = 52, NameWidth = 92;

    /// <summary>A narrower screen has no room for names beside the rest of a match.</summary>
    private const float LeastScreen = 1100;

    private readonly SidePortrait portrait = new();
    private readonly TextComponent username = new() { role = TextRole.Small, maxLines = 2, bestFit = true, textAlign = TextAlign.Center };

    public ReplaysItemPlayerComponent()
    {
        layout = new LineLayout(true, 2);
        Add(portrait.Size(PortraitSize, PortraitSize).Align(Stage.Windows.Align.Center));
        Add(username.Width(NameWidth));
    }

    public void SetInfo(PlayedMatch match, PlayedMatch.Player player)
    {
        portrait.SetSide(match, player);
        username.SetValue(match.GetName(player));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        username.active = WindowSystem.screen.width >= LeastScreen;
    }
}
