using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Rewards;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Matches;

/// <summary>A kind of match to choose. A sign says what is special about it today, or when it opens.</summary>
internal sealed class BattleModeGroupItemComponent : ButtonComponent
{
    private const float PictureHeight = 120, SignIcon = 30;

    private readonly PosterComponent poster = new();
    private readonly PanelComponent sign = new(PanelKind.Wood) { layout = new LineLayout(false, 4), padding = (8, 2, 14, 9) };
    private readonly ImageComponent signIcon = new();
    private readonly TextComponent closedText = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly CountdownComponent dailyTimer = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly PanelComponent gain = new(PanelKind.Wood) { layout = new LineLayout(false, 4), padding = (8, 2, 14, 9) };
    private readonly ImageComponent gainIcon = new();
    private readonly TextComponent gainText = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly PanelComponent cost = new(PanelKind.Wood) { padding = (8, 2, 14, 9) };
    private readonly CostComponent price = new();
    private readonly ImageComponent chosen = new() { picture = "icon/check" };
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 1, bestFit = true };
    private readonly TextComponent text = new() { role = TextRole.Small, maxLines = 3, bestFit = true };

    public BattleModeGroupItemComponent()
    {
        (kind, layout, padding) = (ButtonKind.Card, new LineLayout(true, Theme.smallGap), (14, 14, 14, 22));
        var view = Add(new Group().MinHeight(PictureHeight).Grow().Align(Stage.Windows.Align.Stretch));
        view.Add(poster);
        view.Add(sign.Margin(-6).Align(Stage.Windows.Align.Start, Stage.Windows.Align.End));
        view.Add(gain.Margin(-6).Align(Stage.Windows.Align.End, Stage.Windows.Align.Start));
        view.Add(cost.Margin(-6).Align(Stage.Windows.Align.End, Stage.Windows.Align.End));
        cost.Add(price);
        gain.Add(gainIcon.Size(SignIcon, SignIcon).Align(Stage.Windows.Align.Center));
        gain.Add(gainText.Align(Stage.Windows.Align.Center));
        sign.Add(signIcon.Size(SignIcon, SignIcon).Align(Stage.Windows.Align.Center));
        sign.Add(closedText.Align(Stage.Windows.Align.Center));
        sign.Add(dailyTimer.Align(Stage.Windows.Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Align(Stage.Windows.Align.Stretch));
        var line = words.Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
        line.Add(title.Grow());
        line.Add(chosen.Size(SignIcon, SignIcon).Align(Stage.Windows.Align.Center));
        words.Add(text);
    }

    public override string description => $"button \"{title.text}\"";

    /// <param name="isChosen">The next match will be one of these.</param>
    public void SetInfo(BattleModeItemTO item, bool isChosen)
    {
        var info = BattleModesManager.GetInfo(item.clientId, item.customId)!;
        var player = SocialUtils.player;
        var closed = BattleModesManager.FindClosed(info, player);
        var battle = info.battleType == BattleType.Challenge ? EventBattle.FindShown(item.customId) : null;
        poster.SetInfo(battle?.poster ?? info.poster, closed == null && battle?.isOpen != false ? Look.Normal : Look.Grey);
        title.SetText(battle?.title ?? info.title);
        text.SetText(info.description);
        battle?.Explain(text);
        chosen.active = isChosen;
        var firstLook = closed == null ? PlacementsManager.Find(info.placement) : null;
        gain.active = battle != null || firstLook != null;
        gainIcon.picture = firstLook?.GetIcon() ?? "icon/pinwheel";
        if (firstLook != null) gainText.SetText("Regime|EventPoints", firstLook.value);
        else if (battle != null) gainText.SetText(battle.points > 0 ? "Regime|EventPoints" : battle.eventTitle, battle.points);
        price.SetInfo(battle?.price ?? []);
        cost.active = price.active;
        sign.active = closed != null || battle != null || item.dailyMode;
        signIcon.picture = closed != null ? "icon/lock" : battle != null ? "icon/clock" : "icon/coin";
        (closedText.active, dailyTimer.active) = (closed != null, closed == null);
        if (closed != null) closedText.SetText("Regime|Closed", player.features.GetMatchesLeft(closed));
        else if (battle != null) dailyTimer.SetTime(() => battle.secondsLeft, battle.isOpen ? "Event|EndsIn" : "Event|BeginsIn");
        else dailyTimer.SetTime(() => player.regimes.GetSeconds(item), "Regime|Daily");
    }
}
