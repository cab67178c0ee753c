using VL2.Database.EnergySkills;
using VL2.Database.Skills;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>An event that steps of a tutorial can wait for.</summary>
/// <param name="point">The index of the building.</param>
/// <param name="target">The index of the target building of an army, or of the player who has lost a building.</param>
/// <param name="count">A number whose meaning depends on the event, such as the type of a building.</param>
public readonly record struct TutorialEvent(TutorialEventType type, int point = -1, int target = -1, int count = 0)
{
    /// <summary>The indexes of the buildings that units are sent from.</summary>
    public IReadOnlyList<int> from { get; init; } = [];

    /// <summary>The skill that the player has cast.</summary>
    public SkillElement? cast { get; init; }

    /// <summary>The targets of the skill.</summary>
    public IReadOnlyList<IModifiable> hit { get; init; } = [];

    /// <summary>Whether the event can easily be repeated. It then only counts for the current step of a chapter.</summary>
    public bool isRepeatable => type >= TutorialEventType.TowerFired;
}

public enum TutorialEventType : byte
{
    // Events of the match.
    Sent,
    Caught,
    UpgradeStarted,
    Upgraded,
    ConvertStarted,
    Converted,
    TowerFired,
    SkillUsed,

    // Events of the user interface. Only the player's client knows them, so they are sent as commands.
    /// <summary>The player has closed a message that had paused the match.</summary>
    Pressed,
    Selected,
    ShareChosen,
    MenuOpened,
    TipRead,
    SkillTaken,

    /// <summary>The tutorial is skipped.</summary>
    Left,

    // Shortcuts for testing tutorials.
    /// <summary>The current steps are skipped.</summary>
    Skipped,

    /// <summary>A single chapter is started, and all others are stopped.</summary>
    ChapterChosen,

    /// <summary>The player has closed the menu of a building. Replays store events as numbers, so new events are added at the end.</summary>
    MenuClosed,
}
