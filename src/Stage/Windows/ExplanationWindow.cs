using Stage.Input;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Routing;

namespace Stage.Windows;

/// <summary>A tip with an explanation, which can contain links and buttons. It closes when the player turns to something else.</summary>
internal sealed class ExplanationWindow : TipWindow
{
    private const float MaxWidth = 320;

    private readonly WindowObject? selected = WindowInput.Selected;
    private WindowComponent content = null!;
    private PanelComponent sheet = null!;

    /// <summary>Whether the window explains why a button is disabled. It closes as soon as the button is enabled.</summary>
    private bool isExcuse;

    /// <summary>Whether another window has opened above the one that contains the explained element.</summary>
    private bool isCovered => source?.window is { isOverlay: false } explained && explained != WindowSystem.Current;

    /// <summary>Whether the selection has moved from the element into this window.</summary>
    private bool isEntered => WindowInput.Selected?.window == this;

    public ExplanationWindow() => letsPointerThrough = false;

    public void OnParametersPass(WindowComponent content) => this.content = content.MaxWidth(MaxWidth);

    public override void OnInit()
    {
        base.OnInit();
        isExcuse = source is ButtonComponent { explainsDisabled: true };
        WhileShown(() => WindowInput.PointerDown += Close, () => WindowInput.PointerDown -= Close);
        WhileShown(() => WindowInput.LinkPressed += OnLinkPressed, () => WindowInput.LinkPressed -= OnLinkPressed);
    }

    /// <summary>If the selection is in this window, returns it to the part that was selected when the window opened.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        if (isEntered) WindowInput.Select(selected);
    }

    /// <summary>
    /// Presses the button in the explanation, or selects a link if there is no button. Called when the player presses the explained element again by
    /// key or gamepad. The link isn't followed at once, because the player doesn't know yet that a press would do that.
    /// </summary>
    /// <returns>False if this neither pressed a button nor selected a link.</returns>
    public bool PressNext()
    {
        if (!isOnScreen || !LastInputDevice.isSelecting) return false;
        if (FindAllInChildren<ButtonComponent>().FirstOrDefault(button => button.isEssential) is { } way) return way.OnClick();
        if (FindInChildren<TextLink>() is not { } words) return false;
        WindowInput.Select(words);
        return true;
    }

    /// <summary>Moves the selection into this window, within it or back out of it.</summary>
    /// <returns>False if the caller still has to move the selection.</returns>
    public bool Lead(NavigationSide side)
    {
        if (selected == null || (!isEntered && side is NavigationSide.Left or NavigationSide.Right)) return false;
        if (FocusNavigation.Move(this, side)) return true;
        if (!isEntered) return false;
        Hide();
        return side == (source!.placeOnStage.center.y < placeOnStage.center.y ? NavigationSide.Up : NavigationSide.Down);
    }

    /// <summary>Shows another explanation, or the same one again.</summary>
    public void SetContent(WindowComponent content)
    {
        sheet.RemovePart(this.content);
        OnParametersPass(content);
        sheet.AddPart(this.content);
        motion.Hop();
    }

    protected override void BuildLayout(UiBuilder ui) => ui.Root(sheet = ui.Panel(content));

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        var isOutdated = isExcuse && source is not ButtonComponent { explainsDisabled: true };
        if (isOnScreen && (isCovered || isOutdated || (LastInputDevice.isSelecting && !isEntered && WindowInput.Selected != selected))) Hide();
    }

    private void Close(PointerEvent press)
    {
        if (FindUnder(press)?.WithParents().Any(part => part is TextLink or ButtonComponent) != true) Hide();
    }

    private void OnLinkPressed(string target) => Hide();
}
