using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Profiles;

namespace VL2.Menu;

/// <summary>
/// Who leads the player's next match, behind the sheet on which another hero can be chosen. They guard the chests that wait to be opened.
/// </summary>
internal sealed class LeaderComponent : WindowComponent
{
    private const float LeastHeight = 132, DoorsWidth = 108, DoorHeight = 54, IconSize = 30;

    /// <summary>So much of the figure is hidden by the sheet.</summary>
    private const float Overlap = 12;

    private readonly HeroViewComponent figure = new() { applyGrayscale = false };

    /// <summary>Where the sheet has room only for faces.</summary>
    private readonly Group doors = new() { layout = new LineLayout(true, Theme.smallGap) };

    public LeaderComponent(Pictures pictures)
    {
        layout = new LineLayout(true, -Overlap);
        var stage = Add(new Group().MinHeight(LeastHeight).Grow());
        stage.Add(figure);
        stage.Add(doors.Width(DoorsWidth).Margin((0, 0, 0, Overlap + Theme.smallGap)).Align(Stage.Windows.Align.End, Stage.Windows.Align.End));
        var page = doors.Add(new HeroCaptionComponent(pictures, hasName: false));
        var cards = doors.Add(new ButtonComponent());
        cards.SetIcon("icon/card");
        cards.icon.Size(IconSize, IconSize);
        cards.label.role = TextRole.Badge;
        cards.SetText("Deck|Cards");
        cards.SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, HeroesManager.instance.leader.clientId)));
        cards.MinHeight(DoorHeight);
        stage.Add(new WaitingChestsComponent().Margin((0, 0, 0, Overlap + Theme.smallGap)).Align(Stage.Windows.Align.Start, Stage.Windows.Align.End));
        Add(new HeroChoiceComponent(pictures, isAgainstOthers: true));
        this.Follow(() =>
        {
            figure.SetInfo(HeroesManager.instance.leader);
            page.SetHero(HeroesManager.instance.leader);
        }, CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.ResourcesChanged, CallbackEventType.BinDataChanged);
    }

    protected override void ArrangeParts()
    {
        doors.active = !HeroChoiceComponent.HasWords(size.x);
        figure.Margin((WaitingChestsComponent.Width, 0, doors.active ? DoorsWidth : 0, 0));
        base.ArrangeParts();
    }
}
