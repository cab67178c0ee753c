/*
 * Shows one past match as a row in the list of ReplaysScreen, together with the small player
 * buttons inside that row. The constructors build the fixed tree of elements once; SetMatch then
 * fills it and can be called again for another match, so it sets both the shown and the hidden
 * state of each optional part. SetMatch passes each known player to SetInfo of a
 * ReplaysItemPlayerComponent and leaves the result column to ShowOutcome. The row's own click
 * callback comes from ReplaysScreen, and a player without a profile forwards its press to that
 * callback.
 */
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Campaign;
using VL2.Gameplay.Modules.Mods;
using VL2.Gameplay.Summary;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.People;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Components;
using static VL2.Gameplay.Battle.Results;

namespace VL2.Matches.Replays;

/// <summary>A row for a past match, with its map, date, players, match type and outcome.</summary>
public sealed class ReplaysItemComponent : ButtonComponent
{
    /// <summary>
    /// ReplaysScreen uses this as the fixed row height of its list, so the content has to fit into
    /// it, including two rows of small portraits: 2 * 42 + 12 = 96.
    /// </summary>
    public const float Height = 128;

    private const float PictureWidth = 130, OutcomeWidth = 112, ClockSize = 22, DurationWidth = 44;

    /// <summary>The greatest number of players in one row. More players are shown in two rows of small portraits without names.</summary>
    private const int MaxPerRow = 4;

    private const float SmallFace = ReplaysItemPlayerComponent.SmallSize, FacesGap = 12;

    /// <summary>
    /// Both layouts are shared by all rows; SetMatch only chooses between them.
    /// </summary>
    private static readonly ILayout row = LineLayout.Row(Theme.smallGap), twoRows = new GridLayout(SmallFace, FacesGap);

    private readonly MapPictureComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent date = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly TextComponent duration = new() { role = TextRole.Small, valueFormat = ValueFormat.Seconds, maxLines = 1, bestFit = true };
    private readonly TextComponent type = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly MatchIdCopyButtonComponent number = new();
    private readonly ShareButtonComponent share = new(isSmall: true);
    private readonly ListComponent sides = new() { template = () => new ReplaysItemPlayerComponent() };
    private readonly TextComponent outcome = new() { role = TextRole.Strong, maxLines = 1, bestFit = true, textAlign = TextAlign.Center };
    private readonly TextComponent rating = new() { role = TextRole.Number, textAlign = TextAlign.Center };

    public ReplaysItemComponent()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Row(Theme.gap);
        padding = (12, 10, 20, 18);
        this.Margin((0, 0, 0, Theme.smallGap));
        Add(picture.Width(PictureWidth));
        var texts = Add(new Group { layout = LineLayout.Column(2) }.Grow().Align(Align.Center));
        texts.Add(title);
        var line = texts.Add(new Group { layout = LineLayout.Row(6) });
        line.Add(date);
        line.Add(new ImageComponent { picture = "icon/clock" }
            .Size(ClockSize, ClockSize).Margin((Theme.smallGap, 0, 0, 0)).Align(Align.Center));
        line.Add(duration.MinWidth(DurationWidth));
        var note = texts.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        note.Add(type);
        note.Add(number);
        note.Add(share);
        Add(sides.Align(Align.Center));
        var end = Add(new Group { layout = LineLayout.Column(0) }.Width(OutcomeWidth).Align(Align.Center));
        end.Add(outcome);
        end.Add(rating);
    }

    /// <param name="watched">The player from whose view the match is described; null for the players at this machine.</param>
    public void SetMatch(Pictures pictures, PlayedMatch match, PlayedMatch.Player? watched)
    {
        // The map may be unknown on this machine. The picture is then hidden and the title gets
        // the default text, while the rest of the row is still filled.
        var map = match.FindMap();
        picture.active = map != null;
        if (map != null) picture.SetMap(pictures, map, match.winMode, match.chosen, findColors: match.GetPalette);
        title.SetText(map?.GetTitle() ?? default);
        date.SetText(() => Describe(TimeManager.JavaTimeStampToDateTime(match.startBattleTime)));
        // The cast drops the fraction, so 125.9 seconds count as 125.
        duration.SetValue((int)match.GetSeconds());
        // The id 0 belongs to a match that is loaded from this machine's files instead of the
        // server, so there is no number to copy.
        number.active = match.matchId != 0;
        number.SetMatch(match.matchId);
        share.SetThing(ChatCommand.Replay, match.matchId);
        // Unknown players are left out before counting, so they affect neither the choice of
        // layout nor the indices used below.
        var players = Array.FindAll(match.players, player => player.isKnown);
        var areMany = players.Length > MaxPerRow;
        sides.layout = areMany ? twoRows : row;
        // Four small portraits need 4 * (42 + 12) - 12 = 204, since no gap follows the last one. A
        // fifth player therefore starts the second row. The infinite width lifts this limit again
        // when the row is filled with fewer players.
        sides.MaxWidth(areMany ? MaxPerRow * (SmallFace + FacesGap) - FacesGap : float.PositiveInfinity);
        sides.Fill<ReplaysItemPlayerComponent>(players.Length, (side, index) => side.SetInfo(match, players[index], isSmall: areMany));
        ShowOutcome(match, watched);
        // Must come before the reads of interactable below, which choose the text, color and
        // number of lines. A match recorded under other rules stays in the list but can't be
        // watched.
        SetEnabledState(ReplaysManager.IsValid(match));
        if (!interactable) type.SetText("Replay|OtherRules");
        else type.SetText(() => match.isTournament ? Localization.Get("Replay|Tournament", DescribeType(match)) : DescribeType(match));
        type.color = interactable ? null : Theme.badInk;
        type.maxLines = interactable ? 1 : 2; // the reason why the match can't be watched may need two lines
    }

    /// <summary>
    /// Tries the campaign first, then the kind of battle, and adds the win mode if it says
    /// something new. A campaign script whose map is in no campaign group falls through to the kind
    /// of battle.
    /// </summary>
    private static string DescribeType(PlayedMatch match)
    {
        if (match.script is { isCampaign: true } script
            && CampaignManager.GetCampaignMapInfoGroups().FirstOrDefault(land => land.FindIndex(match.mapId) >= 0) is { } land)
            return Localization.Get("Replay|Campaign", land.title, (LocalizationKey)$"Complexity|{script.matchingParameters.aiComplexity}");
        // A rated match gets the rating title only if the player doesn't learn the rating later.
        // Otherwise it takes the last case, like the other kinds: the title of its mode, or the
        // unranked text if the mode has none.
        LocalizationKey type = match.type switch
        {
            BattleType.Unknown => "Replay|FreePlay",
            BattleType.Rating when !SocialUtils.player.learnsRatingLater => "Replay|Rating",
            _ => BattleModesManager.GetInfo(match.type)?.title ?? "Replay|Unranked",
        };
        // A win mode with the same title as the kind of battle would only repeat it.
        var rules = FindRules(match);
        return rules.IsNone() || rules == type ? Localization.Get(type) : Localization.Get("Replay|WithRules", type, rules);
    }

    /// <summary>Returns the name of the match's win mode; empty for most kinds of conquest.</summary>
    private static LocalizationKey FindRules(PlayedMatch match)
        => match.winMode != ModType.None && match.FindMap() is { } map && WinModeInfo.Find(match.winMode, map) is { hasBoard: true } rules
            ? rules.title : default;

    private void ShowOutcome(PlayedMatch match, PlayedMatch.Player? watched)
    {
        // An outcome other than these three counts as undecided.
        var (text, color) = (watched == null ? match.outcome : match.GetOutcome(watched)) switch
        {
            LocalStatus.Victory => ("Match|Victory", Theme.goodInk),
            LocalStatus.Defeat => ("Match|Defeat", Theme.badInk),
            LocalStatus.Draw => ("Match|Draw", Theme.paleInk),
            _ => ("Replay|Undecided", Theme.paleInk),
        };
        // Names of winners are tried only from the view of the players at this machine; if there
        // are none, the plain outcome is shown. The color follows the outcome in both cases.
        outcome.SetText(() => (watched == null ? WinnerNames.Describe(match) : null) ?? Localization.Get(text));
        outcome.color = color;
        // Without a watched player, the change of match.me counts. A missing player or a missing
        // change becomes 0, which hides the number.
        var change = (watched ?? match.me)?.ratingChange ?? 0;
        rating.active = change != 0;
        // The second section formats negative numbers without their own sign, so 12 gives "+12"
        // and -7 gives a true minus sign before the 7. Zero would give a bare plus, but is hidden.
        rating.SetValue(change, "{0:+#;\u2212#}");
        rating.color = change > 0 ? Theme.goodInk : Theme.badInk;
    }

    /// <summary>
    /// Compares calendar days, not spans of 24 hours: at 00:10, a match from 23:50 is already
    /// yesterday's. A date in the future gives a negative number and is written in full.
    /// </summary>
    private static string Describe(DateTime time) => (WallClock.UtcNow.LocalDateTime.Date - time.Date).Days switch
    {
        0 => Localization.Get("Replay|Today", $"{time:HH:mm}"),
        1 => Localization.Get("Replay|Yesterday", $"{time:HH:mm}"),
        _ => TimeManager.DateTimeToText(time),
    };
}

/// <summary>A player of a past match. A press opens their profile.</summary>
internal sealed class ReplaysItemPlayerComponent : ButtonComponent
{
    public const float SmallSize = 42;

    private const float UsualSize = 52, BadgeSize = 26, NameWidth = 92;

    /// <summary>The least screen width at which names are shown.</summary>
    private const float MinScreenSize = 1100;

    /// <summary>
    /// Holds the portrait and the badge over it. It is a field because SetInfo changes its size
    /// with the number of players.
    /// </summary>
    private readonly Group place = new();
    private readonly SidePortrait portrait = new();
    private readonly LeagueBadgeComponent badge = new(BadgeSize);
    private readonly TextComponent username = new() { role = TextRole.Small, maxLines = 2, bestFit = true, textAlign = TextAlign.Center };
    private bool isSmall;

    public ReplaysItemPlayerComponent()
    {
        kind = ButtonKind.Bare;
        layout = LineLayout.Column(2);
        padding = 0;
        box.minimum = default;
        Add(place.Align(Align.Center));
        place.Add(portrait);
        // The negative margin moves the badge by half its size, 13, beyond the portrait's edge.
        place.Add(badge.Margin((-BadgeSize / 2, 0, 0, 0)).Align(Align.Start, Align.End));
        Add(username.Width(NameWidth));
    }

    /// <summary>
    /// Uses the name even while it is hidden, which is why SetInfo also sets it for small
    /// portraits.
    /// </summary>
    public override string description => $"button \"{username.text}\"";

    /// <param name="isSmall">Whether the player is shown as a small portrait without a name.</param>
    public void SetInfo(PlayedMatch match, PlayedMatch.Player player, bool isSmall)
    {
        this.isSmall = isSmall;
        var size = isSmall ? SmallSize : UsualSize;
        place.Size(size, size);
        portrait.SetSide(match, player);
        badge.SetInfo(player.league);
        username.SetText(() => match.GetName(player));
        // The callback below reads this flag again at the press, so navigation and press agree on
        // who has a profile.
        skipsNavigation = !ProfilePopupScreen.CanOpen(player.userId);
        SetCallback(() =>
        {
            if (!skipsNavigation) ProfilePopupScreen.Open(player.userId);
            else FindInParents<ReplaysItemComponent>()!.OnClick(); // a press on a player without a profile counts as a press on the row
        });
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        // Checked at each update, because the width of the screen can change while the list is
        // open.
        username.active = !isSmall && WindowSystem.screen.width >= MinScreenSize;
    }
}
