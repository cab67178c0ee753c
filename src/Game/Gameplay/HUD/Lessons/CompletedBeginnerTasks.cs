using KX;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Managers;
using VL2.Profiles;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Remembers on this machine which tasks the player has done in any battle, so that <see cref="BeginnerTasks"/> doesn't teach them again.
/// </summary>
public static class CompletedBeginnerTasks
{
    private static readonly FingerTask[] all = [FingerTask.Send, FingerTask.Upgrade, FingerTask.Convert, FingerTask.Cast];

    /// <summary>The preference for each task, by its number. They are read in every frame of a battle.</summary>
    private static readonly string[] keys
        = [.. Enum.GetValues<FingerTask>().Select(task => $"Battle.Knows.{(task == FingerTask.Send ? "March" : task)}")];

    /// <summary>Whether the player has done everything that <see cref="BeginnerTasks"/> looks for.</summary>
    internal static bool hasAll => Array.TrueForAll(all, Has);

    public static bool Has(FingerTask task) => PlayerPrefs.GetBool(keys[(int)task], false);

    public static void Set(FingerTask task, bool isKnown) => PlayerPrefs.SetBool(keys[(int)task], isKnown);

    /// <param name="share">The share of a garrison that was sent, from 0 to 1.</param>
    internal static void RecordShare(float share)
    {
        if (share < 1 && !Has(FingerTask.SendPart)) Set(FingerTask.SendPart, true);
    }

    /// <summary>
    /// Whether a campaign's map leaves out its lesson: the player has skipped it before, or has won there and done everything that it shows.
    /// </summary>
    public static bool HasLearned(MapHeader map) => HasSkipped(map)
        || (SocialUtils.player.binData.campaign.GetMaxCompletedComplexity(map.mapId) != AIComplexity.Any && TasksOf(map.mapData!()!).All(Has));

    /// <summary>Whether the player has skipped the lesson of this map.</summary>
    internal static bool HasSkipped(MapHeader map) => PlayerPrefs.GetBool(KeyOfSkipped(map), false);

    internal static void MarkSkipped(MapHeader map) => PlayerPrefs.SetBool(KeyOfSkipped(map), true);

    /// <summary>Lets the player see the lesson of a map again.</summary>
    public static void Forget(MapHeader map)
    {
        PlayerPrefs.SetBool(KeyOfSkipped(map), false);
        foreach (var task in TasksOf(map.mapData!()!)) Set(task, isKnown: false);
    }

    /// <summary>Checks which tasks the player does, and marks them as known.</summary>
    internal static void Notice(Player player)
    {
        foreach (var task in all)
            if (!Has(task) && IsDoing(player, task)) Set(task, true);
    }

    private static IEnumerable<FingerTask> TasksOf(MapData map) => map.tutorial.tutorialChapters
        .SelectMany(chapter => chapter.steps).OfType<FingerTip>().Select(tip => tip.task).Where(task => task != FingerTask.None);

    private static bool IsDoing(Player player, FingerTask task) => task switch
    {
        FingerTask.Send => HasArmy(player),
        FingerTask.Cast
            => player.battle.skills.history.all.Any(used => used.isActivatedByPlayer && player.battle.skills.GetItem(used.item).owner == player),
        _ => player.battle.gameplay.points.Exists(point => point.owner == player && point.upgradeData.upgrading
            && (KeepsItsKind(point) ? FingerTask.Upgrade : FingerTask.Convert) == task),
    };

    /// <summary>Whether the building is being upgraded, rather than turned into another kind.</summary>
    private static bool KeepsItsKind(PointInfo point) => point.battle.buildings[point.upgradeData.upgradeResult]!.parameters!.type == point.type;

    private static bool HasArmy(Player player)
    {
        foreach (var group in player.battle.units.groups)
            if (group.owner == player) return true;
        return false;
    }

    private static string KeyOfSkipped(MapHeader map) => $"Battle.LeftLesson.{map.mapId}";
}
