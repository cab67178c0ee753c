using KX;
using Stage.Scene;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>
/// Teaches players what they have never done, beginning with how to send soldiers. Other tasks are explained when the player can do them. In a match
/// with a lesson, this starts after the lesson.
/// </summary>
public sealed class BeginnerTasks(HUDScreen hud) : Node
{
    /// <summary>Seconds before the player is told how to send soldiers. In this time they can read the goal of the match.</summary>
    private const float TimeBeforeWords = 4;

    private const float Pause = 15, ReadingTime = 10, TimeToLookAgain = 1;

    /// <summary>
    /// Towers are explained only to players with at least this many buildings. Players with fewer buildings need them for recruits.
    /// </summary>
    private const int VillagesForATower = 3;

    /// <summary>
    /// What players needn't do is explained only once in a battle, and only in so many battles. Those who still don't do it have their reasons. The
    /// keys are those of the preferences that count the explanations.
    /// </summary>
    private static readonly Dictionary<FingerTask, (string key, int most)> optionalTasks = new()
    {
        [FingerTask.Convert] = ("Battle.TowerLessons", 3),
        [FingerTask.SendPart] = ("Battle.VillageLessons", 2),
    };

    private static readonly Say firstWords = new() { text = "Sight|March", gamepadText = "Sight|MarchByPad" };

    private static readonly (FingerTip tip, Say words)[] tasks =
    [
        (new() { task = FingerTask.SendPart }, new() { text = "Lesson|Half" }),
        (new() { task = FingerTask.Upgrade },
            new() { text = "Lesson|Upgrade", gamepadText = "Lesson|UpgradeByPad", touchText = "Lesson|UpgradeByHand" }),
        (new() { task = FingerTask.Cast }, new() { text = "Lesson|Card", gamepadText = "Lesson|CardByPad" }),
        (new() { task = FingerTask.Convert, type = PointInfo.Type.Tower },
            new() { text = "Lesson|Tower", gamepadText = "Lesson|TowerByPad", touchText = "Lesson|TowerByHand" }),
    ];

    private readonly List<(FingerTip tip, Say words)> openTasks
        = [.. tasks.Where(item => IsMissing(item.tip.task, hud.gameplay.battle.setup.isLesson))];
    private readonly LostVillageDetector lostVillageDetector = new(hud.playerInput!.player);
    private int textId;
    private float wait = Pause;

    /// <summary>Seconds between two explanations. The pause is doubled each time the player ignores an explanation.</summary>
    private float pause = Pause;
    private bool hasStartedHints, hasLostEmptyVillage;

    private Player player => hud.playerInput!.player;

    /// <summary>Whether there is a temporary hint, or something is highlighted on the map.</summary>
    private bool isExplaining => hud.hints.hasTemporaryLine || hud.gameplay.cameraFocus.lit.Count > 0;

    /// <summary>Whether this class has to teach a task. In a match with a lesson, it teaches only to send a part of the units.</summary>
    private static bool IsMissing(FingerTask task, bool isLesson) => !CompletedBeginnerTasks.Has(task) && (!isLesson || task == FingerTask.SendPart)
        && (!optionalTasks.TryGetValue(task, out var optional) || PlayerPrefs.GetInt(optional.key, 0) < optional.most);

    protected override void Update(float elapsed)
    {
        if (player.values.ended)
        {
            Rest();
            Destroy();
            return;
        }
        if (hud.gameplay.battle.status != Battle.Status.Started) return;
        CompletedBeginnerTasks.Notice(player);
        if (!CompletedBeginnerTasks.Has(FingerTask.Send)) TeachToSend();
        else if (!hasStartedHints) StartHints();
        else if (openTasks.Count > 0 || textId != 0) Teach(elapsed);
        else if (CompletedBeginnerTasks.hasAll) Destroy(); // until then it goes on noticing, so that later matches don't teach what the player does
    }

    private void TeachToSend()
    {
        if (hud.gameplay.battle.time.GetBattleTime() <= TimeBeforeWords) return;
        hud.hand!.tip ??= new() { task = FingerTask.Send };
        textId = hud.hints.AddPersistentText(LessonComponent.FindText(firstWords, hud.playerInput!.device), textId);
    }

    private void StartHints()
    {
        Rest();
        hasStartedHints = true;
        hud.Add(new FirstTimeHints(hud));
    }

    private void Teach(float elapsed)
    {
        if (hud.hand!.tip is { } shown && CompletedBeginnerTasks.Has(shown.task))
        {
            pause = Pause;
            Rest();
        }
        openTasks.RemoveAll(item => CompletedBeginnerTasks.Has(item.tip.task));
        NoticeLostVillage();
        wait -= elapsed;
        if (wait > 0) return;
        if (hud.hand.tip != null)
        {
            pause *= 2;
            Rest();
        }
        else if (!isExplaining && openTasks.Find(CanBeDone) is { tip: not null } next) Show(next.tip, next.words);
        else wait = TimeToLookAgain;
    }

    /// <summary>Ends the pause before the next explanation if the player has just lost a village by sending all units away.</summary>
    private void NoticeLostVillage()
    {
        if (!openTasks.Exists(item => item.tip.task == FingerTask.SendPart)) return;
        if (!lostVillageDetector.LookForLost() || hud.playerInput!.share.percent < 1) return;
        Rest();
        hasLostEmptyVillage = true;
        wait = 0;
    }

    private void Show(FingerTip tip, Say words)
    {
        hud.hand!.tip = tip;
        textId = hud.hints.AddPersistentText(LessonComponent.FindText(words, hud.playerInput!.device));
        wait = ReadingTime;
        if (tip.task == FingerTask.Upgrade) PlayerPrefs.SetBool(BuildingClicks.KnowsDoubleClickKey, true); // the text explains the double click
        if (!optionalTasks.TryGetValue(tip.task, out var optional)) return;
        openTasks.RemoveAll(item => item.tip == tip);
        PlayerPrefs.SetInt(optional.key, PlayerPrefs.GetInt(optional.key, 0) + 1);
    }

    private void Rest()
    {
        hud.hand!.tip = null;
        textId = hud.hints.RemoveText(textId);
        wait = pause;
    }

    private bool CanBeDone((FingerTip tip, Say) item) => item.tip.task switch
    {
        FingerTask.SendPart => hasLostEmptyVillage,
        FingerTask.Convert => player.battle.gameplay.points.Count(point => point.owner == player) >= VillagesForATower,
        _ => true,
    } && TutorialHandMove.Find(hud, hud.playerInput!, item.tip) != null;
}

/// <summary>Detects when an opponent captures a village from which the player has just sent units.</summary>
internal sealed class LostVillageDetector(Player player)
{
    /// <summary>Seconds for which a village counts as empty after its army has arrived.</summary>
    private const float Memory = 5;

    private readonly bool[] isOwn = new bool[player.battle.map.points.list.Count];
    private readonly float[] aloneUntil = new float[player.battle.map.points.list.Count];

    /// <returns>Whether the player has lost an empty village since the last call.</returns>
    public bool LookForLost()
    {
        var (time, isLost) = (player.battle.time.GetBattleTime(), false);
        foreach (var group in player.battle.units.groups)
            if (group.owner == player) aloneUntil[group.fromPoint.index] = time + Memory;
        foreach (var point in player.battle.gameplay.points)
        {
            isLost |= isOwn[point.index] && IsTaken(point) && time < aloneUntil[point.index];
            isOwn[point.index] = point.owner == player;
        }
        return isLost;
    }

    private bool IsTaken(PointInfo point) => !point.owner.info.isNeutral && !player.battle.players.InAlliance(point.owner, player);
}
