using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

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

    protected PanelComponent AddSide()
    {
        var side = new PanelComponent(PanelKind.Wood) { layout = LineLayout.Column(Theme.smallGap), padding = (Theme.gap, 12, Theme.gap, 20) };
        return Add(side.Grow().Align(Align.Center));
    }
}
