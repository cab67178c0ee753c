/*
 * Checks that each key and gamepad binding triggers an action from one of four Hotkeys lists, and
 * that its button is neither reserved nor bound earlier in the same list.
 */
using Stage.Input;
using VL2.Gameplay.Modules.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.Content.Rules;

internal sealed class InputConfigRule : RecordRule<InputConfig>
{
    protected override void Check(InputConfig config)
    {
        Check("keyboardsItems", [.. config.keyboardsItems.Select(item => (item.action, item.key))], [Key.None, Key.Escape]);
        // A gamepad binding is told apart by its hold and button together: South is refused when
        // hold is None, but free with another hold.
        Check("joystickItems", [.. config.joystickItems.Select(item => (item.action, (item.hold, item.button)))],
            [.. new[] { PadButton.None, PadButton.South, PadButton.East, PadButton.Start }.Select(button => (PadButton.None, button))]);
    }

    /// <param name="taken">Those that confirm and lead back everywhere.</param>
    private void Check<T>(string field, (Action action, T button)[] items, T[] taken) where T : notnull
    {
        for (var i = 0; i < items.Length; i++)
        {
            var (action, button) = items[i];
            var isHeard = Hotkeys.percentActions.Contains(action) || Hotkeys.upgradeActions.Contains(action) || Hotkeys.skillActions.Contains(action)
                || Hotkeys.emotionActions.Contains(action);
            Expect(isHeard, $"{field}.{i}", $"Nothing in a battle hears {action}");
            // Only earlier items are compared, so of two equal bindings the later one is reported.
            Expect(!taken.Contains(button) && !items[..i].Any(item => item.button.Equals(button)), $"{field}.{i}", $"{button} does something else already");
        }
    }
}
