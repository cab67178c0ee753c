using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Says what is dangerous or strange when the player meets it for the first time on this machine. Whoever plays alone can read in peace what matters
/// most: the match waits. Where there is something to do about it, the words stay until that is done, or the player puts them away for a while.
/// </summary>
internal sealed class FirstSights(HUDScreen hud) : Node
{
    private const float ReadingTime = 8;

    /// <summary>The first looks of a match are for the land, and after each line the player can breathe.</summary>
    private const float Pause = 3;

    /// <summary>Looking around takes time, and nothing new is gone within a moment.</summary>
    private const float Glance = 0.2f;

    /// <summary>Words about a task that the player has put away come back when this many seconds were spent without doing it.</summary>
    private const float LongPause = 30;

    /// <summary>The match isn't stopped between two quick orders: the second one would be lost.</summary>
    private const float Rest = 0.8f;

    private readonly List<Sight> unknown = [.. Sight.FindAll(hud.gameplay).Where(sight => !PlayerPrefs.GetBool(KeyOf(sight), false))];
    private float wait = Pause, handsRest;

    /// <summary>What the player still has to do, and the line that says so.</summary>
    private Sight? task;
    private int taskId;
    private float taskRests;

    private bool isAlone => hud.people.Count == 1 && hud.gameplay.battle.canRest;

    /// <summary>Somebody aims with a skill. All lines make way for that, and one that passes meanwhile would never be read.</summary>
    private bool isAiming => hud.people.Any(person => person.skills.aim != null);

    /// <summary>The battle goes on elsewhere in a moment, and the player has soldiers to send there.</summary>
    private bool isLeaving => hud.gameplay.battle.environment.scroller.nextScreen != null;

    /// <summary>The player reads how something is done, and tries it. Only what decides the match doesn't wait.</summary>
    private bool isLearning => hud.finger?.tip != null;

    private bool isBusy => !hud.gameplay.isInFront || hud.people.Any(person => person.gesture != null || person.pointWithMenu != null);

    /// <summary>Marks all that can be met in this match as known to the player, or as new.</summary>
    internal static void SetKnown(GameplayComponent gameplay, bool areKnown)
    {
        foreach (var sight in Sight.FindAll(gameplay)) PlayerPrefs.SetBool(KeyOf(sight), areKnown);
    }

    protected override void Update(float elapsed)
    {
        if (hud.gameplay.battle.status != Battle.Status.Started) return;
        if (task != null) FollowTask(task, elapsed);
        if (hud.controls!.player.values.ended)
        {
            EndTask();
            Destroy();
            return;
        }
        handsRest = isBusy ? 0 : handsRest + elapsed;
        wait -= elapsed;
        if (wait <= 0 && !hud.hints.isTelling && !hud.goal.isVisible && !isAiming && !isLeaving) LookAround(); // one thing after the other
    }

    private void LookAround()
    {
        if (unknown.Find(sight => (task == null || sight.isDone == null) && sight.isSeen && (sight.isVital || !isLearning)) is not { } seen)
        {
            wait = Glance;
            return;
        }
        var stops = seen.isVital && isAlone;
        if (stops && handsRest < Rest) return;
        unknown.Remove(seen);
        if (stops) StopFor(seen);
        else Tell(seen);
        wait = stops ? Pause : ReadingTime + Pause;
        if (seen.isDone != null) task = seen;
        else PlayerPrefs.SetBool(KeyOf(seen), true);
    }

    private void StopFor(Sight seen)
        => WindowSystem.Show<HintsScreen>(screen => screen.OnParametersPass(hud, seen.text, seen.places, () => Tell(seen)));

    /// <summary>Tells of something beside the battle, which goes on. Words about something to do stay there anyway.</summary>
    private void Tell(Sight seen)
    {
        if (seen.isDone == null) hud.hints.AddText(seen.text, ReadingTime);
    }

    private void FollowTask(Sight task, float elapsed)
    {
        if (task.isDone!())
        {
            PlayerPrefs.SetBool(KeyOf(task), true);
            EndTask();
            return;
        }
        if (!task.isSeen)
        {
            unknown.Add(task); // the battle has gone on to another land
            EndTask();
            return;
        }
        taskRests = IsOnTheWay(task) && taskRests > 0 ? LongPause : taskRests - elapsed;
        if (taskRests > 0) return;
        hud.gameplay.gaze.lit = task.places;
        taskId = hud.hints.AddPersistentText(task.text, taskId, putAway: () =>
        {
            HideTask();
            taskRests = LongPause;
        });
    }

    /// <summary>The player has sent somebody to where something has to be done.</summary>
    private bool IsOnTheWay(Sight task)
    {
        var places = task.places;
        foreach (var group in hud.gameplay.battle.units.groups)
            if (group.owner == hud.controls!.player && places.Contains(group.toPoint.position)) return true;
        return false;
    }

    private void HideTask() => (taskId, hud.gameplay.gaze.lit) = (hud.hints.RemoveText(taskId), []);

    private void EndTask()
    {
        HideTask();
        (task, taskRests) = (null, 0);
    }

    private static string KeyOf(Sight sight) => $"Battle.Knows.{sight.name}";
}
