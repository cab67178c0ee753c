namespace VL2.Database.Input;

/// <summary>A situation in a battle, which decides what the buttons of a gamepad do.</summary>
public enum Mode : byte
{
    None,

    /// <summary>The menu of a building is open.</summary>
    UpgradeMenu,
    SkillsMenu,

    /// <summary>While the player chooses a skill.</summary>
    SkillsPanel,

    /// <summary>While the player gives orders to units.</summary>
    UnitsMove,

    /// <summary>While the player aims a skill.</summary>
    UseSkill,
    Default,
    Emotion,
}
