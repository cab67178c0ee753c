using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>The badge of a league that was reached, as large as the window allows. Its name stands below.</summary>
internal sealed class LeagueMedalComponent : WindowComponent
{
    private const float Largest = 190, ShareOfHeight = 0.24f;

    /// <param name="above">The line above the badge, which says what there is to celebrate.</param>
    /// <param name="below">Another line below the name.</param>
    public LeagueMedalComponent(LeagueInfo? league, string above, string? below = null)
    {
        layout = LineLayout.Column(0, Align.Center);
        Write(TextRole.Title, above);
        var size = MathF.Min(Largest, WindowSystem.screen.height * ShareOfHeight);
        if (league != null) Add(new TrophyComponent(league.iconResource).Size(size, size).Align(Align.Center));
        if (league != null) Write(TextRole.BigNumber, Localization.Get(league.title));
        if (below != null) Write(TextRole.Button, below);
    }

    private void Write(TextRole role, string text)
        => Add(new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }).SetValue(text);
}
