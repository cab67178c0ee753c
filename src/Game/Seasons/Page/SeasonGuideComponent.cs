using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>What one look at the page says: here you are, this comes next, and so many victories lead there. What waits is taken by one press.</summary>
internal sealed class SeasonGuideComponent : WindowComponent
{
    private const string WelcomedKey = "Season.Welcomed";
    private const float RewardSize = 64, WidthOfBoards = 570, Gap = 12;

    /// <summary>In less width the sheet lies below the two boards.</summary>
    private const float WidthForAll = 1080;

    private readonly SeasonBannerComponent season = new();
    private readonly LeagueDoorComponent league = new();
    private readonly Group boards = new() { layout = new LineLayout(false, Gap) };
    private readonly RewardItemComponent reward = new(RewardSize);
    private readonly TextComponent words = new() { role = TextRole.Heading, maxLines = 3, bestFit = true };
    private readonly ButtonComponent take = new() { kind = ButtonKind.Next };
    private bool isColumn;

    public SeasonGuideComponent()
    {
        layout = new LineLayout(false, Gap);
        Add(boards);
        boards.Add(season.Grow());
        boards.Add(league.Grow());
        var next = Add(new PanelComponent { layout = new LineLayout(false, Theme.gap), padding = (Theme.gap, 8, Theme.gap, 12) }.Grow());
        next.Add(reward.MinHeight(RewardSize).Align(Stage.Windows.Align.Center));
        next.Add(words.Grow().Align(Stage.Windows.Align.Stretch, Stage.Windows.Align.Center));
        next.Add(take.Align(Stage.Windows.Align.Center)).SetText("Season|TakeAll");
        take.SetCallback(() => SeasonRoads.TakeAll(reward));
    }

    public override Vector2 Measure(Vector2 available)
    {
        var isNarrow = available.x < WidthForAll;
        if (isNarrow != isColumn) (isColumn, layout) = (isNarrow, new LineLayout(isNarrow, Gap));
        boards.Width(isNarrow ? float.NaN : WidthOfBoards);
        return base.Measure(available);
    }

    public void UpdateInfo(SeasonInfo info)
    {
        season.SetInfo(info);
        league.UpdateInfo();
        ShowNext(SeasonRoads.FindNext(), SeasonRoads.GetReady().Count());
    }

    private void ShowNext(NextReward? next, int ready)
    {
        reward.active = next != null;
        if (next != null) reward.SetInfo(next.reward, ready > 0 ? RewardState.Ready : RewardState.Shown, () => SeasonRoads.TakeAll(reward));
        take.SetShown(ready > 0);
        if (Welcome()) words.SetText("Season|Welcome");
        else if (ready > 0) words.SetText("Season|Ready", ready);
        else if (next != null) words.SetText("Season|Next", next.victories);
    }

    /// <summary>Whoever comes here for the first time learns what both roads are for, until they have taken something.</summary>
    private static bool Welcome()
    {
        var (player, memory) = (SocialUtils.player, SocialUtils.player.binDataRaw);
        if (player.season.roadTaken is [_, ..] || player.season.freeTaken is [_, ..]) memory.Set(WelcomedKey, 1);
        return memory.Get(WelcomedKey) == 0;
    }
}
