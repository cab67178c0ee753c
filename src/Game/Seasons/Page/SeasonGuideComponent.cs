using KX;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;

namespace VL2.Seasons;

/// <summary>
/// What one look at the page says: here you are, this comes next, and so many victories lead there. What waits is taken by one press.
/// </summary>
internal sealed class SeasonGuideComponent : WindowComponent
{
    private const string WelcomedKey = "Season.Welcomed";
    private const float WidthOfBoards = 570, Gap = 12;

    /// <summary>In less width the sheet lies below the two boards.</summary>
    private const float WidthForAll = 1080;

    private readonly SeasonBannerComponent season = new();
    private readonly LeagueDoorComponent league = new();
    private readonly Group boards = new() { layout = new LineLayout(false, Gap) };
    private readonly RoadGuideComponent next = new();
    private bool isColumn;

    public SeasonGuideComponent()
    {
        layout = new LineLayout(false, Gap);
        Add(boards);
        boards.Add(season.Grow());
        boards.Add(league.Grow());
        Add(next.Grow());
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
        var reward = SeasonRoads.FindNext();
        next.SetInfo(reward?.reward, [.. SeasonRoads.GetReady()], reward?.victories ?? 0, SeasonRoads.TakeAll);
        if (Welcome()) next.Say("Season|Welcome");
    }

    /// <summary>Whoever comes here for the first time learns what both roads are for, until they have taken something.</summary>
    private static bool Welcome()
    {
        var (player, memory) = (SocialUtils.player, SocialUtils.player.binDataRaw);
        if (player.season.roadTaken is [_, ..] || player.season.freeTaken is [_, ..]) memory.Set(WelcomedKey, 1);
        return memory.Get(WelcomedKey) == 0;
    }
}
