using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Events.Trials;

/// <summary>Asks for confirmation before the restart of a trial in which the hero has already won a battle.</summary>
public sealed class ResetHeroChallengeScreen : Container
{
    private const float Width = 560;

    private HeroTrial trial = null!;
    private ButtonComponent keep = null!;

    internal void OnParametersPass(HeroTrial trial) => this.trial = trial;

    /// <summary>Restarts a hero's trial.</summary>
    /// <param name="onEnd">Called with whether the restart has succeeded.</param>
    internal static void Reset(CostButtonComponent button, HeroTrial trial, Action<bool>? onEnd = null)
        => new Purchase<ResetHeroChallengeResponseTO>(button)
        {
            request = callback => NetworkManager.ResetHeroChallenge(trial.current.number, trial.heroId, callback),
        }.Start(onEnd);

    /// <summary>The cancel button is selected first, so that a double press doesn't restart the trial.</summary>
    public override WindowObject? GetNavigationDefault() => keep;

    public override void OnInit()
    {
        base.OnInit();
        keep.SetCallback(() => Hide());
        var reset = Get<CostButtonComponent>()!;
        reset.SetText("Event|Anew");
        reset.SetInfo(trial.resetPrice);
        reset.SetCallback(() => Reset(reset, trial, hasWorked =>
        {
            if (hasWorked) Hide();
        }));
        this.Follow(HideWithEvent, CallbackEventType.ChallengesChanged);
    }

    private void HideWithEvent()
    {
        if (CurrentEvent.Find(trial.current.number) is not { phase: ChallengePhase.Active }) Hide();
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var text = ui.Text();
        text.SetText("Event|AnewText", HeroesManager.GetInfo(trial.heroId)!.GetTitle(), trial.data.wins);
        ui.Popup(Width, ui.Text("Event|AnewTitle", TextRole.Heading), text,
            ui.Centered(keep = ui.Button("Common|Cancel"), new CostButtonComponent().Align(Align.Center)));
        ui.Module(new BackgroundCloseable());
    }
}
