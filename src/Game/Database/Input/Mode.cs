namespace VL2.Database.Input;

/// <summary>What the buttons of a gamepad mean at a moment of a battle.</summary>
public enum Mode : byte
{
    None,

    /// <summary>The menu of a building is open.</summary>
    UpgradeMenu,
    SkillsMenu,

    /// <summary>As long as the player chooses a skill.</summary>
    SkillsPanel,

    /// <summary>As long as the player gives orders to units.</summary>
    UnitsMove,

    /// <summary>A skill is in the player's hand.</summary>
    UseSkill,
    Default,
    Emotion,
}
