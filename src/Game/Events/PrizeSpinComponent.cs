using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events;

/// <summary>A wheel or slot machine that the player turns to win prizes, with its chances and buttons beside it.</summary>
internal abstract class PrizeSpinComponent : EventComponent
{
    protected PrizeSpinComponent() => layout = LineLayout.Row(Theme.gap);

    protected CurrentEvent? current { get; private set; }

    public override void SetInfo(CurrentEvent current)
    {
        this.current = current;
        Refresh();
    }

    /// <summary>Skips the animation, so that a player who leaves sees the result immediately.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        Skip();
    }

    protected abstract void Refresh();

    /// <summary>Ends the animation immediately, if it is running.</summary>
    protected abstract void Skip();

    /// <summary>The indices of the won fields, in the order in which they were won.</summary>
    protected static int[] FindWon(RouletteRewardTO[] fields, RouletteDropItemResponseListTO won)
        => [.. won.drops!.Select(drop => Array.FindIndex(fields, field => field.rewardGroupId == drop.rewardGroupId))];

    protected PanelComponent AddSide()
    {
        var side = new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(Theme.smallGap), padding = (Theme.gap, 12, Theme.gap, 20) };
        return Add(side.Grow().Align(Align.Center));
    }
}
