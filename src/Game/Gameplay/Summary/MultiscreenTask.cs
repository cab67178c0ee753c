using VL2.Gameplay.Modules.Mods;

namespace VL2.Gameplay.Summary;

/// <summary>The current task on a map where the battle moves from screen to screen.</summary>
public static class MultiscreenTask
{
    /// <summary>The key of the text that tells the players to send soldiers ahead before the battle moves on.</summary>
    public const string Leave = "Sight|Journey";

    /// <returns>The key of the text; null if there is no task besides the goal of the whole match.</returns>
    public static string? Find(Battle battle) => battle.environment.scroller switch
    {
        { nextScreen: not null } => Leave,
        { goals.Length: > 0 } => "Journey|Take",
        { isAwaitingRetreat: true } => "Journey|DriveOut",
        { isAtEnd: true } when battle.HasWinMode(ModType.Conquest) => "Journey|TakeAll",
        _ => null,
    };
}
