using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Gameplay.Story;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>
/// On what somebody stands after a match: their name, their place if there were more than two, and what it has done to their rating.
/// </summary>
internal sealed class StepComponent : WindowComponent
{
    /// <summary>Of the signs for computer players among people, and for special rules. Their card explains both.</summary>
    private const float SignSize = 30, BadgeSize = 24;

    /// <summary>Where more stand side by side, or as many beside what they have won, each name needs a line of its own.</summary>
    private const int MostOnWideSteps = 4, MostBesideGains = 2;

    private readonly PlayedMatch match;
    private readonly PlayedMatch.Player player;
    private WoodSurface? surface;

    public StepComponent(PlayedMatch match, PlayedMatch.Player player, AlikeTexts names)
    {
        (this.match, this.player) = (match, player);
        (layout, padding) = (new LineLayout(true, 0, Align.Center), HasTwoLines(match, player) ? (6, 10, 6, 10) : (6, 8, 6, 10));
        var first = AddLine(Theme.smallGap);
        if (player.position > 0) first.Add(CreateText(TextRole.Title)).SetValue(player.position);
        var isNarrow = IsNarrow(match);
        var name = isNarrow ? AddLine(0) : first;
        var userName = new PremiumUsernameComponent { role = TextRole.Button, textAlign = TextAlign.Center, alike = names };
        if (isNarrow) userName.maxLines = 2;
        name.Add(userName.Align(Align.Center)).SetInfo(player.GetName(), player.look?.isPremium == true);
        if (player.look is { isComputer: true }) AddSign(first, "icon/clockwork");
        if (player.customRulesId != 0) AddSign(first, "icon/options");
        if (IsRated(player)) AddRating(isNarrow ? first : AddLine(4));
    }

    public static bool HasTwoLines(PlayedMatch match, PlayedMatch.Player player) => IsRated(player) || IsNarrow(match);

    /// <summary>Whether steps have hardly more room than a name needs.</summary>
    public static bool IsNarrow(PlayedMatch match)
        => match.players.Length > (Array.Exists(match.players, IsRated) ? MostBesideGains : MostOnWideSteps);

    private static bool IsRated(PlayedMatch.Player player) => player is { league: >= 0, ratingChange: not 0 };

    private Group AddLine(float gap) => Add(new Group { layout = new LineLayout(false, gap, Align.Center) });

    private void AddRating(Group line)
    {
        line.Add(new LeagueBadgeComponent(BadgeSize)).SetInfo(player.league);
        line.Add(CreateText(TextRole.Badge)).SetValue($"{player.rating} ({player.ratingChange:+#;\u2212#})");
    }

    private static void AddSign(Group line, PictureId picture)
        => line.Add(new ImageComponent { picture = picture }.Size(SignSize, SignSize).Align(Align.Center));

    protected override void Draw(Painter painter)
    {
        var color = match.GetPalette(player)!.uiColor; // the player can ask for other colours at any time
        if (surface?.color != color) surface = new(color, Theme.slotRadius);
        painter.Draw(surface, rect, Color.white);
    }

    private static TextComponent CreateText(TextRole role)
        => new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }.Align(Align.Center);
}
