using Stage.Input;
using VL2.Database.Managers;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

// What keys and gamepad buttons do.
public sealed partial class Module
{
    internal static readonly Action[] percentActions = [Action.Percent25, Action.Percent50, Action.Percent75, Action.Percent100];

    internal static readonly Action[] upgradeActions =
        [Action.UpgradeToNextLevel, Action.ConvertToHouse, Action.ConvertToTower, Action.ConvertToSmithy];

    public InputConfig config { get; } = DatabaseManager.GetFilteredFirst<InputConfig>() ?? new();

    internal static readonly Action[] skillActions =
        [Action.SelectSlot1, Action.SelectSlot2, Action.SelectSlot3, Action.SelectSlot4, Action.SelectSlot5];

    internal static float GetPercent(Action action) => (Array.IndexOf(percentActions, action) + 1) / 4f;

    private void HearKeys(Player actor)
    {
        foreach (var item in config.keyboardsItems)
            if (Keyboard.WentDown(item.key)) Do(actor, item.action);
        var held = config.FindHeldButton();
        foreach (var item in config.joystickItems)
            if (item.hold == held && PadButtons.WentDown(item.button)) Do(actor, item.action);
    }

    private void Do(Player actor, Action action)
    {
        if (percentActions.Contains(action)) root.hud?.SetPercent(actor, GetPercent(action));
        else if (Array.IndexOf(skillActions, action) is >= 0 and var slot) ToggleSkill(actor, slot);
        else Upgrade(actor, GetSelectedPoints(actor), action);
    }
}
