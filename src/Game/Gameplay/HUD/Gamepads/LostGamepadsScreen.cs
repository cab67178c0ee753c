using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.UI;
using VL2.UI.Prompts;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Says whose gamepads are gone, over the menu of a match that waits for them. It goes with that menu when all are back. A press on its button goes
/// on without whoever comes first.
/// </summary>
public sealed class LostGamepadsScreen : Container
{
    private const float Width = 640;

    private readonly BackButtonBehaviour back = new();
    private LostGamepads lost = null!;
    private LayoutWindow menu = null!;
    private TextComponent text = null!;
    private ButtonComponent goOn = null!;

    /// <param name="menu">The menu that lets the match rest.</param>
    internal void OnParametersPass(LostGamepads lost, LayoutWindow menu) => (this.lost, this.menu) = (lost, menu);

    /// <summary>Whoever takes a gamepad back presses nothing here with it.</summary>
    public override bool IsLedBy(Pad pad) => !pad.isTaken && !lost.IsFree(pad);

    public override WindowObject GetNavigationDefault() => goOn;

    public override void OnInit()
    {
        base.OnInit();
        GetModule<PadWatch>()!.enabled = false; // or the first person would be told a second time
        goOn.SetCallback(lost.PutOff);
        BackgroundClicked += lost.PutOff;
        Tell(lost.awaited);
    }

    /// <summary>Answers at once when somebody presses Enter, though nothing is selected while the player uses the mouse.</summary>
    public override bool OnKey(Key key, bool repeated)
        => key == Key.Enter && !repeated && WindowInput.Selected == null && goOn.OnClick();

    public override void OnBackButtonAction()
    {
        base.OnBackButtonAction();
        lost.PutOff();
    }

    protected override void BuildLayout(Ui ui)
        => ui.Popup(Width, ui.Image("icon/warning").Size(96, 96), text = ui.Text().Margin((0, 8)), goOn = ui.NextButton("Common|Ok"));

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!isOnScreen) return;
        var awaited = lost.awaited;
        if (awaited.Count > 0)
        {
            Tell(awaited);
            return;
        }
        Hide();
        if (lost.people.Count == 0) menu.Hide(); // else somebody has to say how to go on without them
    }

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(this);
    }

    private void Tell(IReadOnlyList<PlayerInput> awaited)
    {
        var numbers = awaited.Select(person => PeopleHere.GetNumber(person.player.userInfo!.id)).ToArray();
        if (numbers.Length > 1) text.SetText("Sofa|UnpluggedSeveral", string.Join(", ", numbers.Order()), numbers[0]);
        else text.SetText(lost.isShared ? "Sofa|UnpluggedOf" : "Sofa|Unplugged", numbers.FirstOrDefault());
    }
}
