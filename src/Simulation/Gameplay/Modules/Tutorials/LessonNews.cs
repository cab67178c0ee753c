using VL2.Database.EnergySkills;
using VL2.Database.Skills;

namespace VL2.Gameplay.Modules.Tutorials;

/// <summary>What has happened, for steps that wait for it.</summary>
/// <param name="point">The index of the building.</param>
/// <param name="target">The index of the building to which an army goes, or of the player from whom a building was taken.</param>
/// <param name="count">How many buildings, which share of a garrison, which type of building, or which chapter.</param>
public readonly record struct LessonNews(LessonEvent what, int point = -1, int target = -1, int count = 0)
{
    /// <summary>The indexes of all buildings from which one order sends, in the order in which the player has chosen them.</summary>
    public IReadOnlyList<int> from { get; init; } = [];

    /// <summary>What the player has cast.</summary>
    public SkillElement? cast { get; init; }

    /// <summary>Whom the skill has chosen.</summary>
    public IReadOnlyList<IModifiable> hit { get; init; } = [];

    /// <summary>Whether it can happen as often as anybody likes. Soldiers only leave once, and buildings are only taken or changed once.</summary>
    public bool canComeAgain => what >= LessonEvent.TowerFired;
}

public enum LessonEvent : byte
{
    // What happens in the match.
    Sent,
    Caught,
    UpgradeStarted,
    Upgraded,
    ConvertStarted,
    Converted,
    TowerFired,
    SkillUsed,

    // What the player does with the interface, which only their machine knows: it comes as a command.
    /// <summary>They have read a sentence for which the match waits.</summary>
    Pressed,
    Selected,
    ShareChosen,
    MenuOpened,
    TipRead,
    SkillTaken,

    /// <summary>The player needs no lesson.</summary>
    Left,

    // For whoever makes lessons, and doesn't want to play all that comes before.
    /// <summary>Nobody waits any more for what is awaited now.</summary>
    Skipped,

    /// <summary>Only one chapter goes on, from its beginning.</summary>
    ChapterChosen,

    /// <summary>The player has closed the menu of a building. It stands last, since recorded battles know all others by their numbers.</summary>
    MenuClosed,
}
