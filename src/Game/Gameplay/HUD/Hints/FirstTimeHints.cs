using KX;
using Stage.Scene;
using Stage.Windows;

namespace VL2.Gameplay.HUD;

/// <summary>Explains dangerous or unusual things that the player doesn't know yet.</summary>
internal sealed class FirstTimeHints(HUDScreen hud) : Node
{
    private const float ReadingTime = 8;

    /// <summary>Seconds without explanations at the start of a match and after each explanation.</summary>
    private const float Pause = 3;

    /// <summary>Seconds between two searches for new things, because the searches are slow.</summary>
    private const float Glance = 0.2f;

    /// <summary>Seconds after which a task is shown again if the player has closed its text without doing the task.</summary>
    private const float LongPause = 30;

    /// <summary>
    /// Seconds that must pass after the player's last action before an explanation may pause the match, so that it doesn't interrupt quick orders.
    /// </summary>
    private const float Rest = 0.8f;

    private readonly List<HintTopic> unknown = [.. HintTopic.FindAll(hud.gameplay).Where(topic => !PlayerPrefs.GetBool(KeyOf(topic), false))];
    private float wait = Pause, idleTime;

    /// <summary>The task that the player still has to do, and the id of its line.</summary>
    private HintTopic? task;
    private int taskId;
    private float taskPause;

    private bool isAlone => hud.playerInputs.Count == 1 && hud.gameplay.battle.canPause;

    /// <summary>Whether a player aims with a card. All lines are hidden meanwhile, so nobody would read a new one.</summary>
    private bool isAiming => hud.playerInputs.Any(playerInput => playerInput.skills.aim != null);

    /// <summary>Whether the match is about to move on to the next part of the map.</summary>
    private bool isLeaving => hud.gameplay.battle.environment.scroller.nextScreen != null;

    /// <summary>Whether the player is being shown how to do something. Meanwhile only vital explanations appear.</summary>
    private bool isLearning => hud.hand?.tip != null;

    private bool isBusy
        => !hud.gameplay.isInFront || hud.playerInputs.Any(playerInput => playerInput.gesture != null || playerInput.pointWithMenu != null);

    /// <summary>Marks everything that can be explained in this match as known to the player, or as new.</summary>
    internal static void SetKnown(GameplayComponent gameplay, bool areKnown)
    {
        foreach (var topic in HintTopic.FindAll(gameplay)) PlayerPrefs.SetBool(KeyOf(topic), areKnown);
    }

    protected override void Update(float elapsed)
    {
        if (hud.gameplay.battle.status != Battle.Status.Started) return;
        if (task != null) FollowTask(task, elapsed);
        if (hud.playerInput!.player.values.ended)
        {
            EndTask();
            Destroy();
            return;
        }
        idleTime = isBusy ? 0 : idleTime + elapsed;
        wait -= elapsed;
        if (wait <= 0 && !hud.hints.hasTemporaryLine && !hud.goal.isVisible && !isAiming && !isLeaving) ShowNextHint(); // one thing after the other
    }

    private void ShowNextHint()
    {
        if (unknown.Find(topic => (task == null || topic.isDone == null) && topic.isSeen && (topic.isVital || !isLearning)) is not { } seen)
        {
            wait = Glance;
            return;
        }
        var stops = seen.isVital && isAlone;
        if (stops && idleTime < Rest) return;
        unknown.Remove(seen);
        if (stops) StopFor(seen);
        else ShowLine(seen);
        wait = stops ? Pause : ReadingTime + Pause;
        if (seen.isDone != null) (task, taskPause) = (seen, stops ? LongPause : 0);
        else PlayerPrefs.SetBool(KeyOf(seen), true);
    }

    private void StopFor(HintTopic seen)
        => WindowSystem.Show<HintsScreen>(screen => screen.OnParametersPass(hud, seen.text, seen.places, () => ShowLine(seen)));

    /// <summary>Shows a line while the match continues. Texts about a task are shown by <see cref="FollowTask"/>.</summary>
    private void ShowLine(HintTopic seen)
    {
        if (seen.isDone == null) hud.hints.AddText(seen.text, ReadingTime);
        else taskPause = 0;
    }

    private void FollowTask(HintTopic task, float elapsed)
    {
        if (task.isDone!())
        {
            PlayerPrefs.SetBool(KeyOf(task), true);
            EndTask();
            return;
        }
        if (!task.isSeen)
        {
            unknown.Add(task); // the task isn't possible now, so it is explained again later
            EndTask();
            return;
        }
        taskPause = IsOnTheWay(task) && taskPause > 0 ? LongPause : taskPause - elapsed;
        if (taskPause > 0) return;
        hud.gameplay.cameraFocus.lit = task.places;
        taskId = hud.hints.AddPersistentText(task.text, taskId, dismiss: () =>
        {
            HideTask();
            taskPause = LongPause;
        });
    }

    /// <summary>Whether units of the player are on their way to a building of the task.</summary>
    private bool IsOnTheWay(HintTopic task)
    {
        var positions = task.places;
        foreach (var group in hud.gameplay.battle.units.groups)
            if (group.owner == hud.playerInput!.player && positions.Contains(group.toPoint.position)) return true;
        return false;
    }

    private void HideTask() => (taskId, hud.gameplay.cameraFocus.lit) = (hud.hints.RemoveText(taskId), []);

    private void EndTask()
    {
        HideTask();
        (task, taskPause) = (null, 0);
    }

    private static string KeyOf(HintTopic topic) => $"Battle.Knows.{topic.name}";
}
