using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>The badge of a reached league, with its name below.</summary>
internal sealed class LeagueMedalComponent : WindowComponent
{
    private const float Largest = 190, ShareOfHeight = 0.2f;

    /// <param name="above">The text above the badge, with a number for its placeholder.</param>
    /// <param name="below">An additional text below the name.</param>
    public LeagueMedalComponent(LeagueInfo? league, (LocalizationKey text, int number) above, (LocalizationKey text, int number) below = default)
    {
        layout = LineLayout.Column(0, Align.Center);
        Write(TextRole.Title, above.text, above.number);
        var size = MathF.Min(Largest, WindowSystem.screen.height * ShareOfHeight);
        if (league != null) Add(new SuccessPictureComponent(league.iconResource).Size(size, size).Align(Align.Center));
        if (league != null) Write(TextRole.BigNumber, league.title);
        if (!below.text.IsNone()) Write(TextRole.Button, below.text, below.number);
    }

    private void Write(TextRole role, LocalizationKey text, int number = 0)
        => Add(new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }).SetText(text, number);
}
