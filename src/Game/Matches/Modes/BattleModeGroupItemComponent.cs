using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Matches;

/// <summary>The tile of a match type: its picture and name, with signs for rewards, prices and times.</summary>
internal sealed class BattleModeGroupItemComponent : ButtonComponent
{
    private const float PictureHeight = 120, MinPictureSize = 52, SignIcon = 30;

    private readonly Group view, timeWords = new();
    private readonly PosterComponent poster = new();
    private readonly PictureBadgeComponent time, gain, rating;
    private readonly TextComponent closedText = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly CountdownComponent timer = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly TextComponent gainText = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly RatingStakesComponent stakes = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };

    /// <summary>Replaces <see cref="stakes"/> if there is little room. It is below the name instead of on the picture.</summary>
    private readonly RatingStakesComponent stakesBelow = new() { role = TextRole.Small, maxLines = 1, bestFit = true };
    private readonly PanelComponent cost = new(PanelKind.Wood) { padding = (8, 2, 14, 9) };
    private readonly CostComponent price = new();
    private readonly ImageComponent chosen = new() { picture = "icon/check" };
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { role = TextRole.Small, bestFit = true };

    /// <summary>Whether <see cref="gain"/> shows the name of an event.</summary>
    private bool isEventNamed;

    /// <summary>Whether the match type opens, ends or brings extra gold at a certain time.</summary>
    private bool hasTime;

    /// <summary>
    /// Whether the name may have two lines. Battles of events have long names. In a single line, these would make the names of all small tiles tiny.
    /// </summary>
    private bool hasLongTitle;

    public BattleModeGroupItemComponent()
    {
        kind = ButtonKind.Card;
        layout = LineLayout.Column(Theme.smallGap);
        view = Add(new Group().Grow().Align(Align.Stretch));
        view.Add(poster);
        var boards = view.Add(new Group { layout = LineLayout.Column(0) }.Margin(-6).Align(Align.Start, Align.End));
        boards.Add(rating = new PictureBadgeComponent(SignIcon, stakes).Align(Align.Start));
        boards.Add(time = new PictureBadgeComponent(SignIcon, timeWords).Align(Align.Start));
        timeWords.Add(closedText);
        timeWords.Add(timer);
        (rating.sign.picture, rating.meaning) = ("icon/cup", "Hero|StakesMeaning");
        view.Add(gain = new PictureBadgeComponent(SignIcon, gainText).Margin(-6).Align(Align.End, Align.Start));
        view.Add(cost.Margin(-6).Align(Align.End, Align.End));
        cost.Add(price);
        var texts = Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Stretch));
        var line = texts.Add(new Group { layout = LineLayout.Row(Theme.smallGap) });
        line.Add(title.Grow());
        line.Add(chosen.Size(SignIcon, SignIcon).Align(Align.Center));
        texts.Add(stakesBelow);
        texts.Add(text);
    }

    public override string description => $"button \"{title.text}\"";

    /// <summary>Whether this is one of the small tiles beside the large ones.</summary>
    public bool isSmall { get; init; }

    /// <summary>Whether there is room for the description. Otherwise it is in the tooltip.</summary>
    public bool hasText { private get; set; } = true;

    public override Vector2 Measure(Vector2 available)
    {
        var isBrief = isSmall && BattleModeGroupComponent.hasLittleRoom;
        padding = isBrief ? (8, 8, 8, 16) : (14, 14, 14, 22);
        view.MinHeight(BattleModeGroupComponent.hasLittleRoom ? MinPictureSize : PictureHeight);
        var corner = BattleModeGroupComponent.hasLittleRoom ? Align.Start : Align.End;
        cost.Align(corner, isBrief ? Align.End : corner); // with little room the countdown takes the whole lower edge of a large tile
        (title.role, title.maxLines) = (isBrief ? TextRole.Strong : TextRole.Heading, isBrief || hasLongTitle ? 2 : 1);
        timeWords.active = !isBrief;
        time.active = hasTime && !(isBrief && cost.active); // the price needs the place of the sign, which says little without its words
        gainText.active = !isBrief || !isEventNamed;
        rating.active = stakes.active && !BattleModeGroupComponent.hasLittleRoom;
        stakesBelow.active = stakes.active && BattleModeGroupComponent.hasLittleRoom;
        text.active = hasText;
        meaning = hasText ? default : text.text;
        return base.Measure(available);
    }

    /// <param name="isChosen">Whether this match type is selected.</param>
    public void SetInfo(BattleModeItemTO item, bool isChosen)
    {
        var info = BattleModesManager.GetInfo(item.clientId, item.customId)!;
        var closed = BattleModesManager.FindLockedFeature(info, SocialUtils.player);
        var battle = info.battleType == BattleType.Challenge ? EventBattle.FindShown(item.customId) : null;
        poster.SetInfo(battle?.poster ?? info.poster, closed == null && battle?.isOpen != false ? ColorMode.Normal : ColorMode.Grey);
        title.SetText(battle?.title ?? info.title);
        hasLongTitle = isSmall && battle != null;
        text.maxLines = hasLongTitle ? 6 : 3; // special rules need more lines in a small tile
        text.SetText(info.description);
        battle?.Explain(text);
        chosen.active = isChosen;
        ShowTime(item, closed, battle);
        var hero = info.battleType == BattleType.Rating ? SocialUtils.player.leadingHero : null;
        stakes.SetInfo(hero);
        stakesBelow.SetInfo(hero);
        ShowGain(battle, closed == null ? PlacementsManager.Find(info.placement) : null);
        price.SetInfo(battle?.price ?? []);
        cost.active = price.active;
    }

    /// <summary>Shows how many more matches unlock the match type, when its event begins or ends, or how long it brings extra gold.</summary>
    private void ShowTime(BattleModeItemTO item, FeatureInfo? closed, EventBattle? battle)
    {
        hasTime = closed != null || battle != null || item.dailyMode;
        time.sign.picture = closed != null ? "icon/lock" : battle != null ? "icon/clock" : "icon/coin";
        time.meaning = closed == null && battle == null ? "Regime|DailyText" : default;
        closedText.active = closed != null;
        timer.active = closed == null;
        if (closed != null) closedText.SetText("Regime|Closed", SocialUtils.player.features.GetMatchesLeft(closed));
        else if (battle != null) timer.SetTime(() => battle.secondsLeft, battle.isOpen ? "Event|EndsIn" : "Event|BeginsIn");
        else timer.SetTime(() => SocialUtils.player.regimes.GetSeconds(item), "Regime|Daily");
    }

    /// <summary>
    /// Shows the reward for selecting the match type for the first time. If there is none, the tile of an event shows the points for a victory or the
    /// event's name.
    /// </summary>
    private void ShowGain(EventBattle? battle, GameResource? firstLook)
    {
        gain.active = battle != null || firstLook != null;
        isEventNamed = firstLook == null && battle is { points: 0 };
        gain.sign.picture = firstLook?.GetIcon() ?? "icon/pinwheel";
        if (firstLook != null) gain.purpose = firstLook.DescribeWithName;
        else gain.purpose = battle is { points: > 0 } ? () => ("Resource|EventPoints", "Resource|EventPointsText") : null;
        if (firstLook != null) gainText.SetText("Regime|EventPoints", firstLook.value);
        else if (battle != null) gainText.SetText(battle.points > 0 ? "Regime|EventPoints" : battle.eventTitle, battle.points);
    }
}
