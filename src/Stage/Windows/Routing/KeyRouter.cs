using KX;
using KX.Engine;
using Stage.Input;
using Stage.Windows.Components;

namespace Stage.Windows.Routing;

/// <summary>Sends keys and gamepad input to the selected part. Keys that no part handles can move the selection, confirm or go back.</summary>
internal sealed class KeyRouter
{
    /// <summary>Used by <see cref="IgnoreKeysBriefly"/>: seconds without a key press after which keys count again.</summary>
    private const double Rest = 0.7;

    /// <summary>
    /// Seconds after which keys count again even without a pause. A player who still presses keys then does so because nothing happens.
    /// </summary>
    private const double LongestRest = 2;

    private readonly PadNavigation padNavigation = new();
    private double restsUntil, restsAtMostUntil;
    private int backKeyFrame = -1;

    public WindowObject? selected { get; private set; }

    public void Select(WindowObject? part)
    {
        if (part == selected) return;
        CommitComposition();
        var before = selected;
        selected = part;
        before?.OnFocusLost();
        if (part == null) return;
        if (part.window is { } window) window.lastUsed = part;
        part.OnFocusGained();
        foreach (var parent in part.WithParents().Skip(1)) parent.OnPartSelected(part);
    }

    /// <summary>Commits the word being composed to the field in which it was typed.</summary>
    public void CommitComposition()
    {
        if (TextComposition.Take() is { Length: > 0 } word) selected?.OnText(word);
    }

    public bool ConsumeBackKey()
    {
        if (backKeyFrame != Frame.Number || !WindowInput.acceptsInput) return false;
        backKeyFrame = -1;
        return true;
    }

    /// <summary>Ignores keys and gamepad buttons until there was a pause, so that surplus presses have no effect.</summary>
    public void IgnoreKeysBriefly() => (restsUntil, restsAtMostUntil) = (Frame.RealTime + Rest, Frame.RealTime + LongestRest);

    public void Handle(in InputEvent inputEvent)
    {
        if (inputEvent.kind is InputKind.KeyDown or InputKind.PadDown && Frame.RealTime < restsUntil)
        {
            restsUntil = Math.Min(Frame.RealTime + Rest, restsAtMostUntil);
            return;
        }
        if (inputEvent.kind == InputKind.KeyDown) Press(inputEvent.key, inputEvent.repeated);
        else if (inputEvent.kind == InputKind.Text) Write(inputEvent.text ?? "");
        else if (inputEvent.kind == InputKind.FocusLost) CommitComposition();
        else if (inputEvent.kind == InputKind.PadDown && WindowInput.acceptsInput && WindowSystem.Current is { isSurprising: false } window
            && window.OnPadButton(inputEvent.padButton))
            return;
        else if (padNavigation.Translate(inputEvent) is var key and not Key.None) Press(key, false);
    }

    /// <summary>Repeats held gamepad directions, and deselects a part that has disappeared. Call this once per frame.</summary>
    public void Step()
    {
        if (selected is { isActiveInTree: false }) Select(null);
        if (padNavigation.Repeat() is var key and not Key.None) Press(key, true);
    }

    private void Write(string text)
    {
        if (WindowInput.acceptsInput) selected?.WithParents().FirstOrDefault(part => part.OnText(text));
    }

    private void Press(Key key, bool repeated)
    {
        if (!WindowInput.acceptsInput || WindowSystem.Current is not { } window || (selected?.window ?? window).isSurprising) return;
        var isTaken = (selected ?? window).WithParents().Any(part => part.OnKey(key, repeated));
        if (isTaken) return;
        if (SideOf(key) is var side and not NavigationSide.None) Move(window, side, repeated);
        else if (key == Key.Tab) FocusNavigation.MoveOn(window, Keyboard.IsDown(Key.Shift) ? -1 : 1);
        else if (repeated) return;
        else if (key == Key.Enter) Submit(window);
        else if (key == Key.Escape && !Tips.CloseExplanation()) backKeyFrame = Frame.Number;
    }

    /// <summary>Moves the selection, or scrolls if there is nothing to select in that direction.</summary>
    private void Move(LayoutWindow window, NavigationSide side, bool repeated)
    {
        if (Tips.LeadInto(side) || FocusNavigation.Move(window, side) || (!repeated && FocusNavigation.MoveAlongRow(window, side))) return;
        var turns = side switch
        {
            NavigationSide.Left => new Vector2(1, 0),
            NavigationSide.Right => new Vector2(-1, 0),
            NavigationSide.Up => new Vector2(0, 1),
            _ => new Vector2(0, -1),
        };
        selected?.WithParents().FirstOrDefault(part => part.OnScrolled(default, turns));
    }

    /// <summary>
    /// Presses the selected part. If nothing is selected, selects a part, and presses it at once only if it is a harmless main button.
    /// </summary>
    private void Submit(LayoutWindow window)
    {
        if (selected == null && !SelectMainButton(window)) Select(FocusNavigation.First(window));
        else if (WindowInput.clickGuard.Allows(selected!)) selected!.OnSubmit();
        else ClickGuard.Decline(selected!);
    }

    /// <summary>
    /// Selects the main button if pressing it is harmless and a click would reach it. Does nothing for gamepads: in battles the same button sends
    /// soldiers, so a press may still be meant for the battle.
    /// </summary>
    private bool SelectMainButton(LayoutWindow window)
    {
        if (LastInputDevice.current != InputDevice.Keyboard) return false;
        if (FocusNavigation.Wanted(window) is not ButtonComponent { kind: ButtonKind.Next, isHarmless: true } next) return false;
        if (WindowInput.FindAt(next.placeOnStage.center)?.WithParents().Contains(next) != true) return false;
        Select(next);
        return true;
    }

    private static NavigationSide SideOf(Key key) => key switch
    {
        Key.Left => NavigationSide.Left,
        Key.Right => NavigationSide.Right,
        Key.Up => NavigationSide.Up,
        Key.Down => NavigationSide.Down,
        _ => NavigationSide.None,
    };
}
