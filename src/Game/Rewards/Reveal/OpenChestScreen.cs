using Stage.Input;
using Stage.Windows;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>Reveals rewards. If they come from chests, the chests open first.</summary>
public sealed class OpenChestScreen : Container
{
    private readonly BackButtonBehaviour back = new() { action = BackAction.None };
    private ContentComponent content = null!;
    private Result result;

    /// <summary>How the player has left the window.</summary>
    public enum Result : byte
    {
        Back,

        /// <summary>With the main button, or with a press anywhere.</summary>
        Onwards,
    }

    /// <param name="chests">The chests to open first; empty if the rewards didn't come from chests.</param>
    /// <param name="medals">Describes which medals have earned the rewards, or a part of them; null if medals have earned none.</param>
    internal void OnParametersPass(ChestInfo[] chests, DropEntry[] entries, Func<string>? medals = null) => content = new(chests, entries, medals);

    public override void OnInit()
    {
        base.OnInit();
        content.Completed += result =>
        {
            this.result = result;
            Hide();
        };
        back.callback = content.GoBack;
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        End((int)result);
    }

    public override bool OnPointerDown(PointerEvent press)
    {
        if (press.button == 0) HandlePress();
        return true;
    }

    public override bool OnKey(Key key, bool repeated)
    {
        if (key != Key.Enter || WindowInput.Selected != null) return false;
        if (!repeated) HandlePress();
        return true;
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Root(content);

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        back.Step(this);
    }

    private void HandlePress()
    {
        if (state == WindowState.Shown) content.HandlePress();
    }
}
