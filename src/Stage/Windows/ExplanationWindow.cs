using Stage.Input;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>Explains an element, until the next press, another selection or another window. Words and buttons in it can lead on.</summary>
internal sealed class ExplanationWindow : TipWindow
{
    private const float MaxWidth = 320;

    private readonly WindowObject? selected = WindowInput.Selected;
    private WindowComponent content = null!;
    private PanelComponent sheet = null!;

    /// <summary>Whether the window says why a button is disabled. That is over as soon as the button has no excuse any more.</summary>
    private bool isExcuse;

    /// <summary>Whether another window has come over the one that is explained, as when a match begins without any press.</summary>
    private bool isCovered => source?.window is { isOverlay: false } explained && explained != WindowSystem.Current;

    /// <summary>Whether keys or a gamepad have come from the element into the window, to choose something here.</summary>
    private bool isEntered => WindowInput.Selected?.window == this;

    public ExplanationWindow() => letsPointerThrough = false;

    public void OnParametersPass(WindowComponent content) => this.content = content.MaxWidth(MaxWidth);

    public override void OnInit()
    {
        base.OnInit();
        isExcuse = source is ButtonComponent { isExcused: true };
        WhileShown(() => WindowInput.PointerDown += Close, () => WindowInput.PointerDown -= Close);
        WhileShown(() => WindowInput.LinkPressed += LeadOn, () => WindowInput.LinkPressed -= LeadOn);
    }

    /// <summary>Lets keys and gamepads leave the window for the element from which they have come.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (isEntered) WindowInput.Select(selected);
    }

    /// <summary>
    /// Goes wherever the explanation leads, when keys or a gamepad press the element once more. Words that lead on are only selected, since nothing
    /// has said yet that a press follows them.
    /// </summary>
    /// <returns>False if the explanation leads nowhere.</returns>
    public bool GoOn()
    {
        if (!isOnScreen || !LastDevice.isSelecting) return false;
        if (FindAllDown<ButtonComponent>().FirstOrDefault(button => button.isWay) is { } way) return way.OnClick();
        if (FindDown<TextLink>() is not { } words) return false;
        WindowInput.Select(words);
        return true;
    }

    /// <summary>Leads the selection from the element into the window above or below it, through the window, and out again.</summary>
    /// <returns>False if nothing can be chosen on that side, neither here nor the element itself.</returns>
    public bool Lead(NavigationSide side)
    {
        if (selected == null || (!isEntered && side is NavigationSide.Left or NavigationSide.Right)) return false;
        if (Navigation.Move(this, side)) return true;
        if (!isEntered) return false;
        Hide();
        return side == (source!.placeOnStage.center.y < placeOnStage.center.y ? NavigationSide.Up : NavigationSide.Down);
    }

    /// <summary>Says something else about the element, or the same once more.</summary>
    public void Say(WindowComponent content)
    {
        sheet.RemovePart(this.content);
        OnParametersPass(content);
        sheet.AddPart(this.content);
        motion.Hop();
    }

    protected override void BuildLayout(Ui ui) => ui.Root(sheet = ui.Panel(content));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        var isOutdated = isExcuse && source is not ButtonComponent { isExcused: true };
        if (isOnScreen && (isCovered || isOutdated || (LastDevice.isSelecting && !isEntered && WindowInput.Selected != selected))) Hide();
    }

    private void Close(PointerEvent press)
    {
        if (FindUnder(press)?.WithParents().Any(part => part is TextLink or ButtonComponent) != true) Hide();
    }

    private void LeadOn(string target) => Hide();
}
