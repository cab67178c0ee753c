using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Online;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Asks the player whether to return to a running match, for example after the game was killed. The window closes only with an answer, or when the
/// time to return has run out.
/// </summary>
public sealed class RejoinMatchScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "ReturnScreen";

    private const float Width = 620;

    private Pictures pictures = null!;
    private MatchConnectionManager.OngoingMatch match = null!;
    private Action? onContinue;
    private TextComponent opponents = null!;
    private CountdownComponent countdown = null!;
    private ButtonComponent giveUp = null!, goBack = null!;

    /// <param name="onContinue">Continues the action that the question has interrupted. Called if the player gives up the match.</param>
    public void OnParametersPass(Pictures pictures, MatchConnectionManager.OngoingMatch match, Action? onContinue = null)
        => (this.pictures, this.match, this.onContinue) = (pictures, match, onContinue);

    /// <summary>Selects the button that returns to the match, so that an accidental press doesn't give up the match.</summary>
    public override WindowObject? GetNavigationDefault() => goBack;

    public override void OnInit()
    {
        base.OnInit();
        var others = match.match.connectedPlayers.Where(player => !LocalPlayerIds.IsLocal(player.user.id)).ToArray();
        var people = Array.FindAll(others, player => !player.isBot);
        opponents.SetText("Return|Text", string.Join(", ", (people.Length > 0 ? people : others).Select(player => player.user.name)));
        countdown.SetTime(() => match.secondsLeft, "Return|Time", OnTooLate);
        giveUp.SetCallback(GiveUp);
        goBack.SetCallback(GoBack);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        opponents = ui.Text();
        countdown = new() { role = TextRole.Strong };
        ui.Popup(Width, ui.Text("Return|Title", TextRole.Heading), opponents, countdown.Margin((0, 0, 0, Theme.smallGap)),
            ui.Centered(giveUp = ui.Button("Return|GiveUp"), goBack = ui.NextButton("Return|GoBack")));
    }

    /// <summary>
    /// Returns to the match. If it was started from a room, the player first returns to the room, where all players meet again afterwards.
    /// </summary>
    private void GoBack()
    {
        Hide();
        if (match.match.isAmongFriends) CustomGameManager.JoinRoom("", watches: false, _ => Enter(), _ => Enter());
        else Enter();

        void Enter() => WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, match));
    }

    private void GiveUp()
    {
        Hide();
        MatchConnectionManager.instance.GiveUpMatch();
        onContinue?.Invoke();
    }

    private void OnTooLate()
    {
        Hide();
        WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Info, "Waiting|TooLate"));
    }
}
