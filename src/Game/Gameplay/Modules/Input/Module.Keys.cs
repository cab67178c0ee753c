using Stage.Input;
using Action = VL2.Database.Input.Action;

namespace VL2.Gameplay.Modules.Input;

// The left hand on the keyboard, while the right one has the mouse.
public sealed partial class Module
{
    internal static readonly (Key key, float percent)[] percentKeys =
        [(Key.Digit1, 0.25f), (Key.Digit2, 0.5f), (Key.Digit3, 0.75f), (Key.Digit4, 1)];

    internal static readonly (Key key, Action action)[] upgradeKeys =
    [
        (Key.Q, Action.UpgradeToNextLevel), (Key.W, Action.ConvertToHouse), (Key.E, Action.ConvertToTower), (Key.R, Action.ConvertToSmithy),
    ];

    private void HearKeys(Player actor)
    {
        foreach (var (key, percent) in percentKeys)
            if (Keyboard.WentDown(key)) root.hud?.SetPercent(actor, percent);
        foreach (var (key, action) in upgradeKeys)
            if (Keyboard.WentDown(key)) Upgrade(actor, GetSelectedPoints(actor), action);
    }
}
