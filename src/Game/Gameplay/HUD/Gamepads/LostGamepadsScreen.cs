using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.UI;
using VL2.UI.Prompts;

namespace VL2.Gameplay.HUD;

/// <summary>Shows over the menu of a paused match which players have lost their gamepads. When all gamepads are back, the menu closes, too.</summary>
public sealed class LostGamepadsScreen : Container
{
    private const float Width = 640;

    private readonly BackButtonBehaviour back = new();
    private LostGamepads lost = null!;
    private LayoutWindow menu = null!;
    private TextComponent text = null!;
    private ButtonComponent continueButton = null!;

    /// <param name="menu">The menu that pauses the match.</param>
    internal void OnParametersPass(LostGamepads lost, LayoutWindow menu) => (this.lost, this.menu) = (lost, menu);

    /// <summary>Ignores a gamepad that a player is about to take, so that the press with which they take it doesn't also trigger a button.</summary>
    public override bool IsControlledBy(Pad pad) => !pad.isTaken && !lost.IsFree(pad);

    public override WindowObject GetNavigationDefault() => continueButton;

    public override void OnInit()
    {
        base.OnInit();
        GetModule<PadDisconnectNotifier>()!.enabled = false; // it would show the same message to the first player again
        continueButton.SetCallback(lost.StopWaiting);
        BackgroundClicked += lost.StopWaiting;
        ShowAwaited(lost.awaited);
    }

    /// <summary>Enter presses the button even if nothing is selected, which is usual while the player uses the mouse.</summary>
    public override bool OnKey(Key key, bool repeated) => key == Key.Enter && !repeated && WindowInput.Selected == null && continueButton.OnClick();

    public override void OnBackButtonAction()
    {
        base.OnBackButtonAction();
        lost.StopWaiting();
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Popup(Width, ui.Image("icon/warning").Size(96, 96), text = ui.Text().Margin((0, 8)), continueButton = ui.NextButton("Common|Ok"));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isOnScreen) return;
        var awaited = lost.awaited;
        if (awaited.Count > 0)
        {
            ShowAwaited(awaited);
            return;
        }
        Hide();
        if (lost.playerInputs.Count == 0) menu.Hide(); // if some players still have no gamepad, the menu stays open
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(this);
    }

    private void ShowAwaited(IReadOnlyList<PlayerInput> awaited)
    {
        var numbers = awaited.Select(playerInput => LocalPlayerIds.GetNumber(playerInput.player.userInfo!.id)).ToArray();
        if (numbers.Length > 1) text.SetText("Sofa|UnpluggedSeveral", string.Join(", ", numbers.Order()), numbers[0]);
        else text.SetText(lost.isShared ? "Sofa|UnpluggedOf" : "Sofa|Unplugged", numbers.FirstOrDefault());
    }
}
