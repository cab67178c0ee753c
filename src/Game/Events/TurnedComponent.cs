using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.ServerApi;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Events;

/// <summary>Something that the player turns for tokens. Beside it stands what it can bring, with the buttons that turn it.</summary>
internal abstract class TurnedComponent : EventComponent
{
    protected TurnedComponent() => layout = LineLayout.Row(Theme.gap);

    protected CurrentEvent? current { get; private set; }

    public override void SetInfo(CurrentEvent current)
    {
        this.current = current;
        Refresh();
    }

    /// <summary>Skips the turning, so that whoever leaves meanwhile sees at once what they have won.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        Skip();
    }

    protected abstract void Refresh();

    /// <summary>Ends the turning at once, if it goes on.</summary>
    protected abstract void Skip();

    /// <summary>The places of those fields of a wheel at which the server has let it stop, one after the other.</summary>
    protected static int[] FindWon(RouletteRewardTO[] fields, RouletteDropItemResponseListTO won)
        => [.. won.drops!.Select(drop => Array.FindIndex(fields, field => field.rewardGroupId == drop.rewardGroupId))];

    protected PanelComponent AddSide()
    {
        var side = new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(Theme.smallGap), padding = (Theme.gap, 12, Theme.gap, 20) };
        return Add(side.Grow().Align(Align.Center));
    }
}
