using Stage.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What keys and gamepad buttons do at once.</summary>
public sealed class Hotkeys(PlayerInput person)
{
    internal static readonly Action[] percentActions = [Action.Percent25, Action.Percent50, Action.Percent75, Action.Percent100];

    internal static readonly Action[] upgradeActions =
        [Action.UpgradeToNextLevel, Action.ConvertToHouse, Action.ConvertToTower, Action.ConvertToSmithy];

    internal static readonly Action[] skillActions =
        [Action.SelectSlot1, Action.SelectSlot2, Action.SelectSlot3, Action.SelectSlot4, Action.SelectSlot5];

    internal static float GetPercent(Action action) => (Array.IndexOf(percentActions, action) + 1) / 4f;

    internal void Hear()
    {
        foreach (var item in person.config.keyboardsItems)
            if (Keyboard.WentDown(item.key)) Do(item.action);
        var held = person.config.FindHeldButton(person.pad);
        foreach (var item in person.config.joystickItems)
            if (item.hold == held && person.pad.WentDown(item.button)) Do(item.action);
    }

    private void Do(Action action)
    {
        if (percentActions.Contains(action)) person.share.SetPercent(GetPercent(action));
        else if (Array.IndexOf(skillActions, action) is >= 0 and var slot) person.skills.ToggleSkill(slot);
        else person.orders.Upgrade(person.selection.points, action);
    }
}
