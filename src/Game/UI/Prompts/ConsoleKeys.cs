using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;

namespace VL2.UI.Prompts;

/// <summary>A bar below a screen that lists the current functions of the gamepad's buttons.</summary>
internal sealed class ConsoleKeys : WindowModule
{
    public const float Height = 36;

    private static readonly PromptRow row = new(height: 24, gap: 22);

    private readonly List<ButtonPrompt> prompts = [];

    private bool wasNeeded;

    public bool isNeeded => LastInputDevice.current == InputDevice.Gamepad || (wasNeeded && window is Container { keepsPrompts: true });

    public override string? description => isNeeded ? $"prompts {string.Join(", ", prompts.Select(prompt => $"\"{prompt.text}\""))}" : null;

    protected override void LateUpdate(float elapsed)
    {
        base.LateUpdate(elapsed);
        wasNeeded |= isNeeded;
        if (window is not { activeState: ActiveState.Active }) return; // keeps the old prompts while the window is behind another one
        prompts.Clear();
        var own = (window as Container)?.ownPrompts ?? [];
        if (WindowInput.Selected is { } selected) prompts.AddRange(Describe(selected, own));
        prompts.AddRange(own);
        if (window.handlesBackKey && !prompts.Exists(prompt => prompt.buttons.Contains(PadButton.East)))
            prompts.Add(new("Prompt|Back", PadButton.East));
    }

    /// <summary>
    /// Lists the functions of the buttons that move the selection and press the selected component, unless the window defines its own.
    /// </summary>
    private static IEnumerable<ButtonPrompt> Describe(WindowObject selected, ButtonPrompt[] own)
    {
        var (movesItself, pressesItself) = (IsIn(PadButton.LeftStick), IsIn(PadButton.South));
        if (!movesItself && !pressesItself) yield return new("Prompt|Move", PadButton.LeftStick);
        if (selected.usesLeftRight) yield return new("Prompt|Change", PadButton.Left, PadButton.Right);
        else if (!pressesItself) yield return new(NameOf(selected), PadButton.South);

        bool IsIn(PadButton button) => own.Any(prompt => prompt.buttons.Contains(button));
    }

    /// <summary>The caption for a press on the selected component. For an icon, it is the description that otherwise appears as a tip.</summary>
    private static LocalizationKey NameOf(WindowObject selected) => selected is InputFieldComponent ? "Prompt|Write"
        : selected.meaning.IsNone() ? "Prompt|Choose" : selected.meaning;

    /// <summary>Draws the bar below the window. The window is shorter by the height of the bar.</summary>
    protected override void Draw(Painter painter)
    {
        if (!isNeeded) return;
        var bar = new Rect(0, window!.size.y, window.size.x, Height);
        painter.Fill(bar, Theme.wood);
        painter.Fill(bar with { height = Theme.line }, Theme.outline);
        row.Draw(painter, prompts, new(bar.xMax - Theme.gap - row.Measure(prompts), bar.center.y + Theme.line / 2));
    }
}
