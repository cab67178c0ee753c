using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.Story;

/// <summary>Where a match was and by which rules, and under which number others find it.</summary>
internal sealed class MapInfoComponent : WindowComponent
{
    public MapInfoComponent(PlayedMatch match)
    {
        layout = new LineLayout(false, Theme.gap);
        var header = match.FindMap()!;
        Add(CreateText(TextRole.Strong)).SetText(header.GetTitle());
        Add(CreateText(TextRole.Small).Grow()).SetText(WinModeInfo.Find(match.winMode, header).title);
        if (match.matchId > 0) Add(new MatchIdCopyButtonComponent(match.matchId));
    }

    private static TextComponent CreateText(TextRole role)
        => new TextComponent { role = role, maxLines = 1, bestFit = true }.Align(Align.Center);
}
