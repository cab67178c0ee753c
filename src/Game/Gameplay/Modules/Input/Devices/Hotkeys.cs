using Stage.Input;
using Stage.Windows;
using VL2.Gameplay.HUD;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Handles keys with an immediate effect, and the gamepad buttons with the same actions.</summary>
public sealed class Hotkeys(PlayerInput playerInput)
{
    internal static readonly InputAction[] percentActions =
    [
        InputAction.Percent25, InputAction.Percent50, InputAction.Percent75, InputAction.Percent100,
    ];

    internal static readonly InputAction[] upgradeActions =
        [InputAction.UpgradeToNextLevel, InputAction.ConvertToHouse, InputAction.ConvertToTower, InputAction.ConvertToSmithy, InputAction.COOPGift];

    internal static readonly InputAction[] skillActions =
    [
        InputAction.SelectSlot1, InputAction.SelectSlot2, InputAction.SelectSlot3, InputAction.SelectSlot4, InputAction.SelectSlot5,
        InputAction.SelectSlot6, InputAction.SelectSlot7, InputAction.SelectSlot8,
    ];

    /// <summary>The actions that show the emotions of a hero, one for each slot.</summary>
    internal static readonly InputAction[] emotionActions =
    [
        InputAction.EmotionCry, InputAction.EmotionGood, InputAction.EmotionHappy, InputAction.EmotionRage, InputAction.EmotionLaugh,
        InputAction.EmotionSleep,
    ];

    /// <summary>The actions that concern the whole match.</summary>
    internal static readonly InputAction[] matchActions = [InputAction.Menu, InputAction.FastRestart, InputAction.Defeat];

    private readonly Dictionary<InputAction, int> uses = [];

    /// <summary>How often each hotkey was used in this match, the most used first.</summary>
    public IEnumerable<KeyValuePair<InputAction, int>> mostUsed => uses.OrderByDescending(use => use.Value);

    internal static float GetPercent(InputAction action) => (Array.IndexOf(percentActions, action) + 1) / 4f;

    internal void HandleKeys()
    {
        // Guests have no keyboard, and the first player may be typing.
        if (playerInput.isGuest || WindowInput.Selected is { isFocusable: true }) return;
        foreach (var item in playerInput.config.keyboardsItems)
            if (Keyboard.WentDown(item.key)) Do(item.action);
    }

    internal bool IsHeld(InputAction action)
        => (!playerInput.isGuest && Keyboard.IsDown(playerInput.config.GetKeyboardButton(action))) || playerInput.joystick.layout.IsHeld(action);

    internal void Do(InputAction action)
    {
        uses[action] = uses.GetValueOrDefault(action) + 1;
        if (percentActions.Contains(action)) playerInput.share.SetPercent(GetPercent(action));
        else if (skillActions.Contains(action)) UseSkill(Array.IndexOf(skillActions, action));
        else if (emotionActions.Contains(action)) EmotionSender.Show(playerInput.player, Array.IndexOf(emotionActions, action));
        else if (matchActions.Contains(action)) playerInput.root.hud?.Ask(playerInput, action);
        else if (action != InputAction.COOPGift) // the building's menu handles the key for gifts, which has to be held
            playerInput.orders.Upgrade(playerInput.selection.points, action);
    }

    /// <summary>Selects or deselects a card, or buys a bonus in battles with bonuses instead of cards.</summary>
    private void UseSkill(int slot)
    {
        if (playerInput.root.hud?.Get<PlayerManualMoraleUpgradeComponent>()?.Press(slot) != true) playerInput.skills.ToggleSkill(slot);
    }
}
