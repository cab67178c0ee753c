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
    private const float LeastHeight = 110, CardsSize = 44;

    /// <summary>So much of the figure is hidden by the sheet.</summary>
    private const float Overlap = 12;

    private readonly HeroViewComponent figure = new() { applyGrayscale = false };

    /// <summary>Where the sheet has no room for the cards.</summary>
    private readonly ButtonComponent cards = new() { layout = new LineLayout(true, 0), padding = (10, 6, 10, 12) };

    public LeaderComponent(Pictures pictures)
    {
        layout = new LineLayout(true, -Overlap);
        var stage = Add(new Group().MinHeight(LeastHeight).Grow());
        stage.Add(figure);
        stage.Add(cards.Margin((0, 0, 0, Overlap + Theme.smallGap)).Align(Stage.Windows.Align.End, Stage.Windows.Align.End));
        cards.SetIcon("icon/card");
        cards.icon.Size(CardsSize, CardsSize);
        cards.label.role = TextRole.Badge;
        cards.SetText("Deck|Cards");
        cards.SetCallback(() => WindowSystem.Show<ChooseDeckScreen>(screen => screen.OnParametersPass(pictures, HeroesManager.instance.leader.clientId)));
        stage.Add(new WaitingChestsComponent().Margin((0, 0, 0, Overlap + Theme.smallGap)).Align(Stage.Windows.Align.Start, Stage.Windows.Align.End));
        Add(new HeroChoiceComponent(pictures, isAgainstOthers: true));
        this.Follow(() => figure.SetInfo(HeroesManager.instance.leader), CallbackEventType.HeroesChanged, CallbackEventType.HeroChanged, CallbackEventType.BinDataChanged);
    }

    protected override void ArrangeParts()
    {
        cards.active = !HeroChoiceComponent.HasWords(size.x);
        figure.Margin((WaitingChestsComponent.Width, 0, cards.active ? WaitingChestsComponent.Width : 0, 0));
        base.ArrangeParts();
    }
}
