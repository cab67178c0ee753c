using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.HUD;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

/// <summary>What keys do at once, and those buttons of a gamepad that mean the same.</summary>
public sealed class Hotkeys(PlayerInput person)
{
    internal static readonly Action[] percentActions = [Action.Percent25, Action.Percent50, Action.Percent75, Action.Percent100];

    internal static readonly Action[] upgradeActions =
        [Action.UpgradeToNextLevel, Action.ConvertToHouse, Action.ConvertToTower, Action.ConvertToSmithy, Action.COOPGift];

    internal static readonly Action[] skillActions =
    [
        Action.SelectSlot1, Action.SelectSlot2, Action.SelectSlot3, Action.SelectSlot4, Action.SelectSlot5, Action.SelectSlot6, Action.SelectSlot7,
        Action.SelectSlot8,
    ];

    /// <summary>One for each slot of a hero.</summary>
    internal static readonly Action[] emotionActions =
        [Action.EmotionCry, Action.EmotionGood, Action.EmotionHappy, Action.EmotionRage, Action.EmotionLaugh, Action.EmotionSleep];

    /// <summary>For the whole match.</summary>
    internal static readonly Action[] matchActions = [Action.FastRestart, Action.Defeat];

    internal static float GetPercent(Action action) => (Array.IndexOf(percentActions, action) + 1) / 4f;

    internal void Hear()
    {
        if (person.isGuest || WindowInput.Selected is { takesKeys: true }) return; // somebody writes in a window that lies over the match
        foreach (var item in person.config.keyboardsItems)
            if (Keyboard.WentDown(item.key)) Do(item.action);
    }

    internal bool IsHeld(Action action)
        => (!person.isGuest && Keyboard.IsDown(person.config.GetKeyboardButton(action))) || person.joystick.layout.IsHeld(action);

    internal void Do(Action action)
    {
        if (percentActions.Contains(action)) person.share.SetPercent(GetPercent(action));
        else if (Array.IndexOf(skillActions, action) is >= 0 and var slot) person.skills.ToggleSkill(slot);
        else if (Array.IndexOf(emotionActions, action) is >= 0 and var place) OwnEmotion.Show(person.player, place);
        else if (matchActions.Contains(action)) person.root.hud?.Ask(person, action);
        else if (action != Action.COOPGift) person.orders.Upgrade(person.selection.points, action); // that key has to be held, in the building's menu
    }
}
