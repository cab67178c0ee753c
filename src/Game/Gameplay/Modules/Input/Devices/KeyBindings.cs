using KX;
using Stage.Input;
using VL2.Database.Managers;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The player's own key assignment on this machine: the default one with their changes applied.</summary>
public static class KeyBindings
{
    /// <summary>The preference that stores all keys which differ from the default, such as "Percent25=Q,UpgradeToNextLevel=Digit1".</summary>
    private const string StoredName = "Local.User.Keys";

    private static (string changes, InputConfig config)? made;

    /// <summary>The current key assignment. It is read very often, so it is rebuilt only after the player has changed a key.</summary>
    public static InputConfig config
    {
        get
        {
            var changes = PlayerPrefs.GetString(StoredName, "");
            if (made?.changes != changes) made = (changes, ApplyChanges(usual, changes));
            return made.Value.config;
        }
    }

    public static bool areChanged => !config.keyboardsItems.SequenceEqual(usual.keyboardsItems);

    private static InputConfig usual => DatabaseManager.GetFilteredFirst<InputConfig>() ?? new();

    /// <summary>Whether the player can assign an action to the key. The other keys are reserved, for example to navigate menus.</summary>
    public static bool CanBeGiven(Key key) => key is (>= Key.A and <= Key.Digit9) or Key.Space or (>= Key.Minus and <= Key.Backquote);

    /// <summary>Assigns a key to an action. If another action has that key, the two actions swap their keys.</summary>
    /// <returns>The other action that had the key before, or null.</returns>
    public static InputAction? Give(InputAction action, Key key)
    {
        InputConfig.KeyboardItem[] items = [.. config.keyboardsItems];
        var own = Array.FindIndex(items, item => item.action == action);
        var other = Array.FindIndex(items, item => item.key == key);
        if (own == other) return null;
        if (other >= 0) items[other].key = items[own].key;
        items[own].key = key;
        var changes = string.Join(',', items.Except(usual.keyboardsItems).Select(item => $"{item.action}={item.key}"));
        PlayerPrefs.SetString(StoredName, changes.Length > 0 ? changes : null);
        return other >= 0 ? items[other].action : null;
    }

    public static void ResetToDefaults() => PlayerPrefs.DeleteKey(StoredName);

    /// <summary>
    /// Applies the player's changes to the default keys. An update of the game can change the defaults, so that two actions have the same key. The
    /// action that the player has changed then gets its default key back.
    /// </summary>
    public static InputConfig ApplyChanges(InputConfig usual, string changes)
    {
        InputConfig.KeyboardItem[] items = [.. usual.keyboardsItems];
        foreach (var change in changes.Split(',').Select(change => change.Split('=')))
            if (change is [var name, var keyName] && Enum.TryParse<Key>(keyName, out var key) && CanBeGiven(key))
                for (var i = 0; i < items.Length; i++)
                    if ($"{items[i].action}" == name) items[i].key = key;
        for (var taken = FindTaken(); taken >= 0; taken = FindTaken()) items[taken] = usual.keyboardsItems[taken];
        return new() { joystickItems = usual.joystickItems, keyboardsItems = items };

        int FindTaken()
            => Array.FindIndex(items, item => !usual.keyboardsItems.Contains(item) && items.Count(other => other.key == item.key) > 1);
    }
}
