using KX;
using Stage.Input;
using VL2.Gameplay.Modules.Input;
using VL2.UI.Prompts;
using Mode = VL2.Database.Input.Mode;

namespace VL2.Gameplay.HUD;

/// <summary>Finds the prompts for a player's gamepad, depending on what the player is doing in the match.</summary>
internal sealed class GamepadPrompts(PlayerInput playerInput)
{
    private static readonly Mode[] modes = [Mode.Default, Mode.UnitsMove, Mode.SkillsPanel, Mode.UseSkill];

    private readonly Func<(Mode mode, Pad pad), ButtonPrompt[]> find
        = MemorizeTool.Create<(Mode mode, Pad pad), ButtonPrompt[]>(asked => Find(playerInput.config, asked.mode, asked.pad));

    /// <summary>The prompts for the current mode.</summary>
    public ButtonPrompt[] now => find((FindMode(), playerInput.pad));

    /// <summary>The prompts of all modes, except for the single prompt that appears while a building menu is open.</summary>
    public IEnumerable<ButtonPrompt[]> all => modes.Select(mode => find((mode, playerInput.pad)));

    /// <summary>
    /// The mode whose prompts are shown. While the player holds the button for the cards, there are no prompts until a card is selected, because the
    /// cards show their own buttons.
    /// </summary>
    private Mode FindMode()
        => playerInput.joystick.layout.mode is var mode && mode == Mode.SkillsPanel && playerInput.skills.aim == null ? Mode.None : mode;

    private static ButtonPrompt[] Find(InputConfig config, Mode mode, Pad pad)
    {
        ButtonPrompt[] found = mode switch
        {
            Mode.Default
                => [new("Prompt|Village", PadButton.LeftStick),
                    new("Prompt|Send", config.GetModeButton(Mode.UnitsMove)),
                    new("Prompt|Build", config.GetModeButton(Mode.UpgradeMenu))],
            Mode.UnitsMove
                => [new("Prompt|Target", PadButton.LeftStick),
                    new("Prompt|Go", config.GetJoystickButton(InputAction.Percent100, Mode.UnitsMove)),
                    new("Prompt|GoPart", Array.ConvertAll(Hotkeys.percentActions[..^1], part => config.GetJoystickButton(part, Mode.UnitsMove)))],
            Mode.SkillsPanel => [new("Prompt|LetGo", config.GetModeButton(Mode.SkillsPanel))],
            Mode.UseSkill
                => [new("Prompt|Aim", PadButton.LeftStick),
                    new("Prompt|Cast", config.GetJoystickButton(InputAction.ActivateCurrentSkill, Mode.UseSkill)),
                    new("Prompt|PutAway", PadButton.East)],
            Mode.UpgradeMenu => [new("Prompt|Back", PadButton.East)],
            _ => [],
        };
        return Array.ConvertAll(found, prompt => prompt with { pad = pad });
    }
}
