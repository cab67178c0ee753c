using Stage.Windows;
using Stage.Windows.Modules;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Events.Battles;

/// <summary>Lets the player choose a hero for the next battle of an event, and start it.</summary>
public sealed class ChallengeChooseHeroScreen : Container
{
    private const float Width = 520, PortraitSize = 84;

    private HeroesGridComponent heroes = null!;
    private readonly FightButtonComponent fight = new();
    private int number;

    public void OnParametersPass(int number) => this.number = number;

    public override bool allowsUrgentPopups => true;

    public override WindowObject? GetNavigationDefault() => fight;

    public override void OnInit()
    {
        base.OnInit();
        fight.SetCallback(() =>
        {
            Hide();
            HomeScreen.current?.FightIn(number);
        });
        this.Follow(Refresh, CallbackEventType.ChallengesChanged, CallbackEventType.HeroesChanged);
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        PopupQueue.ShowNext();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        heroes = new(HomeScreen.current!.pictures, PortraitSize, hasWords: true) { isPermanent = true };
        ui.Popup(Width, ui.Text("Room|Hero", TextRole.Heading), heroes, ui.Centered(fight));
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Refreshes the heroes, and closes the window if the event has ended.</summary>
    private void Refresh()
    {
        if (CurrentEvent.Find(number) is not { phase: ServerApi.ChallengePhase.Active } current)
        {
            Hide();
            return;
        }
        new EventHeroes(current).ShowIn(heroes);
        fight.SetPrice(current);
    }
}
