using Stage.Input;
using VL2.Database;
using VL2.Database.Input;
using VL2.Gameplay.Modules.Input;

namespace VL2.Content.Rules;

internal sealed class InputConfigValidator : RecordValidator<InputConfig>
{
    protected override void Check(InputConfig config)
    {
        Check("keyboardsItems", [.. config.keyboardsItems.Select(item => ((InputAction?)item.action, item.key))], [Key.None, Key.Escape]);
        Check("joystickItems",
            [.. config.joystickItems.Select(item => (item.mode == Mode.None ? item.action : (InputAction?)null, (item.activationMode, item.button)))],
            [.. Enum.GetValues<Mode>().SelectMany(mode => new[] { (mode, PadButton.None), (mode, PadButton.Start) }),
                (Mode.Default, PadButton.East)]);
        CheckHeldModes(config);
    }

    /// <summary>
    /// Finds buttons without effect: while the buttons of two modes are held, the first mode in the list counts, so its button can't do anything in
    /// the other mode.
    /// </summary>
    private void CheckHeldModes(InputConfig config)
    {
        var modes = config.joystickItems.Select(item => item.mode).Where(mode => mode is not (Mode.None or Mode.UpgradeMenu)).ToList();
        foreach (var (index, item) in config.joystickItems.Index())
        {
            var earlier = modes.Take(modes.IndexOf(item.activationMode)).Where(mode => config.GetModeButton(mode) == item.button).ToArray();
            Expect(earlier is [], $"joystickItems.{index}",
                $"{item.button} has no effect: {item.activationMode} must be above {earlier.FirstOrDefault()}");
        }
    }

    /// <param name="items">The assigned keys or gamepad buttons. A button without an action switches to another mode.</param>
    /// <param name="taken">The keys or buttons that can't be assigned, such as Escape.</param>
    private void Check<T>(string field, (InputAction? action, T button)[] items, T[] taken) where T : notnull
    {
        for (var i = 0; i < items.Length; i++)
        {
            var (action, button) = items[i];
            var isHandled = action is null or InputAction.ActivateCurrentSkill || Hotkeys.percentActions.Concat(Hotkeys.upgradeActions)
                .Concat(Hotkeys.skillActions).Concat(Hotkeys.emotionActions).Concat(Hotkeys.matchActions).Contains(action.Value);
            Expect(isHandled, $"{field}.{i}", $"Battles don't handle the action {action}");
            Expect(!taken.Contains(button) && !items[..i].Any(item => item.button.Equals(button)), $"{field}.{i}",
                $"{button} is already used for another action");
        }
    }
}
