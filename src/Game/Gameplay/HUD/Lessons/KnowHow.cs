using KX;
using VL2.Database;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.HUD;

/// <summary>
/// What the player has done in some battle on this machine. Whatever is missing comes back, in the lesson of a map or as <see cref="Homework"/>.
/// </summary>
public static class KnowHow
{
    private static readonly FingerTask[] all = [FingerTask.Send, FingerTask.Upgrade, FingerTask.Convert, FingerTask.Cast];

    public static bool Has(FingerTask task) => PlayerPrefs.GetBool(KeyOf(task), false);

    public static void Set(FingerTask task, bool isKnown) => PlayerPrefs.SetBool(KeyOf(task), isKnown);

    /// <param name="share">The part of a garrison that was sent, from 0 to 1.</param>
    internal static void NoticeShare(float share)
    {
        if (share < 1 && !Has(FingerTask.SendPart)) Set(FingerTask.SendPart, true);
    }

    /// <summary>Whether the player has done everything that the lesson of a map shows.</summary>
    public static bool HasAllOf(MapData map) => TasksOf(map).All(Has);

    /// <summary>The player has left the lesson of this map because they know it all.</summary>
    internal static bool HasLeft(MapHeader map) => PlayerPrefs.GetBool(KeyOfLeft(map), false);

    internal static void NoteLeft(MapHeader map) => PlayerPrefs.SetBool(KeyOfLeft(map), true);

    /// <summary>The player wants to see the lesson of a map once more.</summary>
    public static void Forget(MapHeader map)
    {
        PlayerPrefs.SetBool(KeyOfLeft(map), false);
        foreach (var task in TasksOf(map.mapData!()!)) Set(task, isKnown: false);
    }

    /// <summary>Notices what a player does: from now on they know how that is done.</summary>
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

    /// <summary>Whether builders make the next level of a building, and nothing else of it.</summary>
    private static bool KeepsItsKind(PointInfo point) => point.battle.buildings[point.upgradeData.upgradeResult]!.parameters!.type == point.type;

    private static bool HasArmy(Player player)
    {
        foreach (var group in player.battle.units.groups)
            if (group.owner == player) return true;
        return false;
    }

    private static string KeyOfLeft(MapHeader map) => $"Battle.LeftLesson.{map.mapId}";

    private static string KeyOf(FingerTask task) => $"Battle.Knows.{(task == FingerTask.Send ? "March" : task)}";
}
