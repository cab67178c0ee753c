using KX;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Surfaces;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay.Summary;
using VL2.Profiles;
using VL2.UI.Components;
using VL2.Views;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches;

/// <summary>All players of a match side by side, from the first place to the last.</summary>
internal sealed class PodiumComponent : WindowComponent
{
    /// <summary>The difference in height between the steps of neighbouring places, and the additional height of a winner's step.</summary>
    private const float StepHeight = 9, WinnerHeight = 46;

    private readonly PlayedMatch match;
    private readonly Action<PlayedMatch.Player> onPressed;

    public PodiumComponent(PlayedMatch match, Action<PlayedMatch.Player> onPressed)
    {
        (this.match, this.onPressed) = (match, onPressed);
        layout = LineLayout.Row(Theme.gap, Align.Center);
        Refresh();
    }

    /// <summary>Whether somebody has won. Otherwise it is a draw, or others still fight after the player's defeat.</summary>
    private bool isDecided => match.players[0].win;

    private float minStepWidth => PodiumStepComponent.IsNarrow(match) ? 98
        : Array.Exists(match.players, player => PodiumStepComponent.HasTwoLines(match, player)) ? 72 : 68;

    /// <summary>Rebuilds the podium. Called again if the server's record of the match arrives later.</summary>
    public void Refresh()
    {
        foreach (var fighter in Children.OfType<PodiumPlayerComponent>().ToArray()) RemovePart(fighter);
        var steps = match.players.Select(FindStep).ToArray();
        var names = new SharedFontSize();
        foreach (var (player, step) in match.players.Zip(steps))
            AddPart(new PodiumPlayerComponent(match, player, IsBeaten(player), step, steps.Max(), names)).SetCallback(() => onPressed(player));
    }

    /// <summary>Returns the height of a player's step. Allies stand equally high, as do all players if nobody has won.</summary>
    private float FindStep(PlayedMatch.Player player, int place)
    {
        if (!isDecided) return minStepWidth + StepHeight;
        var below = match.mode == Mode.COOP ? 0 : match.players.Length - 1 - place;
        return minStepWidth + StepHeight * below + (player.win ? WinnerHeight : 0);
    }

    /// <summary>Whether a player is shown as beaten. For the only player at this machine, the outcome of the match decides.</summary>
    private bool IsBeaten(PlayedMatch.Player side)
    {
        if (side.win) return false;
        if (side.isLocal && match.outcome == LocalStatus.Defeat) return true;
        var playsAlone = side.isMe && !match.isLocalMultiplayer;
        return !playsAlone && (isDecided || side.defeat != DefeatStatus.None);
    }
}

/// <summary>A player's hero on a step in the player's colour. A press shows details about the player.</summary>
internal sealed class PodiumPlayerComponent : ButtonComponent
{
    private const float MinHeight = 60, MaxHeight = 320, MaxWidth = 320, CrownHeight = 30;

    /// <summary>How far the lower edge of the label is above the middle of the step, for steps with one line of text and with two.</summary>
    private const float SignHeight = 19, HeightOverTwoLines = 36;

    private readonly bool isBeaten;

    /// <param name="step">The height of the player's step.</param>
    /// <param name="highest">The height of the highest step, used to give all heroes the same size.</param>
    /// <param name="names">The names of all players, which get the same text size.</param>
    public PodiumPlayerComponent(PlayedMatch match, PlayedMatch.Player player, bool isBeaten, float step, float highest, SharedFontSize names)
    {
        (this.player, this.isBeaten) = (player, isBeaten);
        kind = ButtonKind.Bare;
        layout = StackLayout.instance;
        padding = default;
        var column = Add(new Group { layout = LineLayout.Column(0, Align.End) });
        column.Add(new PodiumHeroComponent(player, isBeaten).MinHeight(MinHeight).MaxHeight(MaxHeight).Margin((0, CrownHeight + highest - step, 0, 0))
            .Grow());
        column.Add(new PodiumStepComponent(match, player, names).Height(step));
        Add(CreateSign(match, player).Align(Align.Center, Align.End)
            .Margin((0, 0, 0, step / 2 + (PodiumStepComponent.HasTwoLines(match, player) ? HeightOverTwoLines : SignHeight))));
        this.MaxWidth(MaxWidth).Grow();
    }

    public PlayedMatch.Player player { get; }

    public override string description => $"fighter \"{player.GetName()}\"{(isBeaten ? " beaten" : "")}";

    /// <summary>Creates the label for local players and their allies.</summary>
    private static TeamRelationComponent CreateSign(PlayedMatch match, PlayedMatch.Player player)
    {
        var sign = new TeamRelationComponent();
        sign.SetRelation(player.isLocal ? () => match.GetName(player) : match.IsAlly(player) ? () => Localization.Get("Match|Ally") : null);
        return sign;
    }
}

/// <summary>A player's hero behind the step. Winners celebrate, and beaten heroes are grey and hang their heads.</summary>
internal sealed class PodiumHeroComponent : WindowComponent
{
    private const float JoyPause = 3, CrownSize = 52, CrownHeight = 34;

    private readonly HeroFigure figure;
    private readonly ImageComponent? crown;
    private readonly bool isWinner;
    private float toJoy;

    public PodiumHeroComponent(PlayedMatch.Player side, bool isBeaten)
    {
        isWinner = side.win;
        figure = Add(new HeroFigure { picture = side.GetPortrait(IconSize.Large), colorMode = isBeaten ? ColorMode.Grey : ColorMode.Normal });
        if (isBeaten) figure.Grieve();
        if (isWinner) crown = Add(new ImageComponent { picture = "icon/crown" });
    }

    protected override void ArrangeParts()
    {
        var side = MathF.Min(size.x, size.y);
        figure.Arrange(new((size.x - side) / 2, size.y - side, side, side));
        crown?.Arrange(new((size.x - CrownSize) / 2, size.y - side - CrownHeight, CrownSize, CrownSize));
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        toJoy -= Frame.UnscaledDeltaTime;
        if (!isWinner || toJoy > 0 || LastInputDevice.isIdle) return;
        toJoy = JoyPause;
        figure.Rejoice();
    }
}

/// <summary>
/// A player's step on the podium, with the player's name. In some matches it also shows the player's place and the change of their rating.
/// </summary>
internal sealed class PodiumStepComponent : WindowComponent
{
    /// <summary>The size of the icons for computer players and for special rules, and the size of the league badge.</summary>
    private const float SignSize = 30, BadgeSize = 24;

    /// <summary>
    /// The greatest number of players whose names fit beside their places and icons: in matches without ratings, and in matches with ratings.
    /// </summary>
    private const int MaxOnWideSteps = 4, MaxBesideGains = 2;

    private readonly PlayedMatch match;
    private readonly PlayedMatch.Player player;
    private WoodSurface? surface;

    public PodiumStepComponent(PlayedMatch match, PlayedMatch.Player player, SharedFontSize names)
    {
        (this.match, this.player) = (match, player);
        layout = LineLayout.Column(0, Align.Center);
        padding = HasTwoLines(match, player) ? (6, 10, 6, 10) : (6, 8, 6, 10);
        var first = AddLine(Theme.smallGap);
        if (player.position > 0) first.Add(CreateText(TextRole.Title)).SetValue(player.position);
        var isNarrow = IsNarrow(match);
        var name = isNarrow ? AddLine(0) : first;
        var userName = new PremiumUsernameComponent { role = TextRole.Button, textAlign = TextAlign.Center, sharedFontSize = names };
        if (isNarrow) userName.maxLines = 2;
        name.Add(userName.Align(Align.Center)).SetText(player.GetName);
        userName.isGolden = player.look?.isPremium == true;
        if (player.look is { isComputer: true }) AddSign(first, "icon/clockwork", "Card|Computer");
        if (player.customRulesId != 0) AddSign(first, "icon/options");
        if (IsRated(player)) AddRating(isNarrow ? first : AddLine(4));
    }

    public static bool HasTwoLines(PlayedMatch match, PlayedMatch.Player player) => IsRated(player) || IsNarrow(match);

    /// <summary>Whether the steps are so narrow that the names get lines of their own.</summary>
    public static bool IsNarrow(PlayedMatch match) => match.players.Length > (Array.Exists(match.players, IsRated) ? MaxBesideGains : MaxOnWideSteps);

    private static bool IsRated(PlayedMatch.Player player) => player is { league: >= 0, ratingChange: not 0 };

    private Group AddLine(float gap) => Add(new Group { layout = LineLayout.Row(gap, Align.Center) });

    private void AddRating(Group line)
    {
        line.Add(new LeagueBadgeComponent(BadgeSize)).SetInfo(player.league);
        line.Add(CreateText(TextRole.Badge)).SetValue($"{player.rating} ({player.ratingChange:+#;\u2212#})");
    }

    private static void AddSign(Group line, PictureId picture, LocalizationKey meaning = default)
        => line.Add(new ImageComponent { picture = picture, meaning = meaning }.Size(SignSize, SignSize).Align(Align.Center));

    protected override void Draw(Painter painter)
    {
        var color = match.GetPalette(player)!.uiColor; // the player can change the colours at any time
        if (surface?.color != color) surface = new(color, Theme.slotRadius);
        painter.Draw(surface, rect, Color.white);
    }

    private static TextComponent CreateText(TextRole role)
        => new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 1, bestFit = true }.Align(Align.Center);
}
