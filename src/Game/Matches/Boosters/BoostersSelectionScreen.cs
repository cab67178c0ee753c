using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Events;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>
/// Lets the player choose the boosters that come along into the battle of an event. It can also begin without any. The header can have an
/// offer of more.
/// </summary>
public sealed class BoostersSelectionScreen : Container
{
    private readonly BoosterOfferComponent offer = new();
    private Pictures pictures = null!;
    private int number;
    private ButtonComponent play = null!;

    public void OnParametersPass(Pictures pictures, int number) => (this.pictures, this.number) = (pictures, number);

    public override WindowObject? GetNavigationDefault() => Get<BoosterItemComponent>();

    public override void OnInit()
    {
        base.OnInit();
        play.SetCallback(DoBattle);
        this.Follow(Refresh, CallbackEventType.ChallengesChanged, CallbackEventType.SkillCardsChanged, CallbackEventType.OffersChanged);
    }

    protected override void BuildLayout(Ui ui)
    {
        var boosters = new BoostersComponent(play = ui.NextButton("Match|Play", "icon/sword"));
        ui.Page("Booster|Title", boosters).Back(new BackButtonComponent()).Corner(offer.Align(Align.Center));
    }

    /// <summary>Shows the boosters that the player has now. The window closes when the event has ended meanwhile.</summary>
    private void Refresh()
    {
        if (CurrentEvent.Find(number) is not { rules.boosters: { } rules } || EventBattle.Find(number) is not { boosters: { } boosters })
        {
            Hide();
            return;
        }
        Get<BoostersComponent>()!.SetInfo(rules, boosters);
        offer.Refresh();
    }

    private void DoBattle()
    {
        var wish = MatchWish.PrepareChallenge(number, Get<BoostersComponent>()!.chosen);
        Hide();
        WayToOthers.Search(pictures, wish);
    }
}
