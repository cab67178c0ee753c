using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Events;
using VL2.Events.Battles;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Matches;

/// <summary>The page on which the player chooses a hero and boosters for the battle of an event.</summary>
public sealed class BoostersSelectionScreen : Container
{
    private const float ChoiceWidth = 260;

    private readonly BoosterOfferComponent offer = new();
    private VariantsComponent choice = null!;
    private HeroInfo[] heroes = [];
    private Pictures pictures = null!;
    private int number;
    private ButtonComponent play = null!;

    public void OnParametersPass(Pictures pictures, int number) => (this.pictures, this.number) = (pictures, number);

    public override WindowObject? GetNavigationDefault() => Get<BoosterItemComponent>();

    public override void OnInit()
    {
        base.OnInit();
        play.SetCallback(DoBattle);
        choice.SetCallback(index =>
        {
            HeroesManager.instance.chosen = heroes[index];
            Refresh();
        });
        this.Follow(Refresh, CallbackEventType.ChallengesChanged, CallbackEventType.SkillCardsChanged, CallbackEventType.OffersChanged);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var boosters = new BoostersComponent(play = ui.NextButton("Match|Play", "icon/sword"));
        play.isHarmless = false; // needs a deliberate press, because the battle uses up the boosters
        choice = ui.Variants();
        choice.repeatAfterBorder = true;
        ui.Page("Booster|Title", boosters).Back(new BackButtonComponent()).Corner(offer.Align(Align.Center))
            .Corner(choice.Width(ChoiceWidth).Align(Align.Center));
    }

    /// <summary>Shows the boosters that the player has now. The window closes when the event has ended meanwhile.</summary>
    private void Refresh()
    {
        if (CurrentEvent.Find(number) is not { rules.boosters: { } rules } current || EventBattle.Find(number) is not { boosters: { } boosters })
        {
            Hide();
            return;
        }
        var fighters = new EventHeroes(current);
        heroes = fighters.ready;
        choice.active = heroes.Length > 1;
        choice.SetItems(() => [.. heroes.Select(hero => Localization.Get(hero.GetTitle()))]);
        choice.SetWithoutNotify(Array.IndexOf(heroes, fighters.leader));
        Get<BoostersComponent>()!.SetHero(fighters.leader);
        Get<BoostersComponent>()!.SetInfo(rules, boosters);
        offer.Refresh();
    }

    private void DoBattle()
    {
        var parameters = MatchRequests.PrepareChallenge(number, Get<BoostersComponent>()!.SaveChoice());
        Hide();
        OnlinePlay.Search(pictures, parameters);
    }
}
