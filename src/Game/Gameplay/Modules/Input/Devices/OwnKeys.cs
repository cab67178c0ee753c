using KX;
using Stage.Input;
using VL2.Database.Managers;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The keys as the player has arranged them on this machine: the usual ones, with the changes laid over them.</summary>
public static class OwnKeys
{
    /// <summary>The name under which keys are kept that differ from the usual ones, such as "Percent25=Q,UpgradeToNextLevel=Digit1".</summary>
    private const string StoredName = "Local.User.Keys";

    private static (string changes, InputConfig config)? made;

    /// <summary>What the keys do now. All who hear or name them ask for it, so it is made anew only for other ones.</summary>
    public static InputConfig config
    {
        get
        {
            var changes = PlayerPrefs.GetString(StoredName, "");
            if (made?.changes != changes) made = (changes, LayOver(usual, changes));
            return made.Value.config;
        }
    }

    public static bool areChanged => !config.keyboardsItems.SequenceEqual(usual.keyboardsItems);

    private static InputConfig usual => DatabaseManager.GetFilteredFirst<InputConfig>() ?? new();

    /// <summary>
    /// Whether the player can choose what a key does. All others lead through menus and over the land, or choose several buildings.
    /// </summary>
    public static bool CanBeGiven(Key key) => key is (>= Key.A and <= Key.Digit9) or Key.Space or (>= Key.Minus and <= Key.Backquote);

    /// <summary>An action that has had the key takes the old one of this in exchange.</summary>
    /// <returns>The action that has had the key, if there is one.</returns>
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

    public static void TakeUsual() => PlayerPrefs.DeleteKey(StoredName);

    /// <summary>
    /// A key that usually does something new goes back to that, and what the player had put there to its own usual key. All others stay theirs.
    /// </summary>
    public static InputConfig LayOver(InputConfig usual, string changes)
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
