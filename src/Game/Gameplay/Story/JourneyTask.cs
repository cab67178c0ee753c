using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Story;

/// <summary>What is to be done now on a map over which the battle wanders.</summary>
public static class JourneyTask
{
    /// <summary>The battle is about to go on elsewhere, and one can still send soldiers ahead.</summary>
    public const string Leave = "Sight|Journey";

    /// <returns>The name of the words for it; none while the goal of the whole match says it.</returns>
    public static string? Find(Battle battle) => battle.environment.scroller switch
    {
        { nextScreen: not null } => Leave,
        { goals.Length: > 0 } => "Journey|Take",
        { isAwaitingRetreat: true } => "Journey|DriveOut",
        { isAtEnd: true } when battle.HasWinMode(ModType.Conquest) => "Journey|TakeAll",
        _ => null,
    };
}
