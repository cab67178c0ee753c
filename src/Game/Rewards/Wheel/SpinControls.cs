using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>The buttons for a wheel or reels. While these turn, the buttons are replaced by one that skips the animation.</summary>
internal sealed class SpinControls : WindowComponent
{
    private readonly ButtonComponent[] buttons;
    private readonly Group row = new() { layout = LineLayout.Row(Theme.smallGap) };
    private readonly ButtonComponent skip = new() { active = false, kind = ButtonKind.Next };

    public SpinControls(Action onSkip, params ButtonComponent[] buttons)
    {
        this.buttons = buttons;
        layout = LineLayout.Column(0);
        foreach (var button in buttons) row.Add(button.Grow());
        Add(row);
        Add(skip).SetText("Event|SkipTurning");
        skip.SetCallback(onSkip);
    }

    public void Begin() => Switch(isTurning: true);

    public void End()
    {
        Switch(isTurning: false);
        SocialUtils.player.RaiseCallback(CallbackEventType.ChallengesChanged); // closes the event's window if the event has ended in the meantime
    }

    private void Switch(bool isTurning)
    {
        if (skip.active == isTurning) return;
        var wasSkipSelected = WindowInput.Selected == skip;
        row.active = !isTurning;
        skip.active = isTurning;
        if (isTurning) WindowInput.Select(skip);
        else if (wasSkipSelected) WindowInput.Select(Array.Find(buttons, next => next.active && next.interactable));
    }
}
