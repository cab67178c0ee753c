using KX;
using Stage.Input;
using Stage.Scene;
using Stage.Windows;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Tutorials;
using VL2.Managers;

namespace VL2.Gameplay.HUD;

/// <summary>Reports to the map's lesson what the player does with the interface, and changes the interface as the lesson asks.</summary>
internal sealed class LessonController(HUDScreen hud) : Node
{
    /// <summary>Seconds that a player needs to read what a card does.</summary>
    private const float ReadingTime = 1.5f;

    private readonly PlayerInput playerInput = hud.playerInput!;

    /// <summary>Whether the player needs no lesson. Those outside campaigns are only left out if they were skipped before.</summary>
    private readonly bool isKnown = hud.gameplay.battle.setup.isCampaign ? CompletedBeginnerTasks.HasLearned(hud.gameplay.battle.mapHeader)
        : CompletedBeginnerTasks.HasSkipped(hud.gameplay.battle.mapHeader);
    private readonly LessonExplanations explanations = new(hud);
    private int givenShare;
    private int gathering;
    private int sentence;
    private bool isChoiceAwaited;
    private CameraScale? view;
    private float timeOfTip;
    private InputSnapshot last = new(0, -1, 0, -1, -1);

    private Player player => playerInput.player;

    protected override void Update(float elapsed)
    {
        var lessons = player.battle.tutorials;
        explanations.Follow();
        if (player.battle.status != Battle.Status.Started) return;
        MoveCamera(lessons.Find<CameraScale>(lessons.values.view));
        if (!lessons.isRunning)
        {
            hud.Add(new BeginnerTasks(hud));
            Destroy();
            return;
        }
        if (isKnown)
        {
            player.SendTutorialEvent(TutorialEventType.Left);
            return;
        }
        // The lesson shows double clicks.
        if (lessons.finger?.task == FingerTask.Upgrade) PlayerPrefs.SetBool(BuildingClicks.KnowsDoubleClickKey, true);
        CompletedBeginnerTasks.Notice(player);
        ReportProgress(lessons.values.sentence);
        ApplyLesson(lessons);
        ReportActions();
        ReportTip(elapsed);
    }

    /// <summary>Applies the lesson's changes to the interface.</summary>
    private void ApplyLesson(TutorialsModule lessons)
    {
        if (lessons.values.givenShare != givenShare)
        {
            givenShare = lessons.values.givenShare;
            playerInput.share.SetPercent(givenShare / 100f);
        }
        if (lessons.values.gathering != gathering)
        {
            gathering = lessons.values.gathering;
            playerInput.touch.ForceMultiSelect(lessons.values.isGathering);
        }
        CloseMenu(lessons.values.awaitedUpgrade != PointInfo.Type.None);
    }

    /// <summary>Reports to the lesson what the player has changed since the last frame.</summary>
    private void ReportActions()
    {
        var now = InputSnapshot.Of(playerInput);
        if ((now.selected, now.newest) != (last.selected, last.newest))
            player.SendTutorialEvent(TutorialEventType.Selected, now.newest, now.selected);
        if (now.share != last.share) player.SendTutorialEvent(TutorialEventType.ShareChosen, count: now.share);
        if (now.menu != last.menu && last.menu >= 0) player.SendTutorialEvent(TutorialEventType.MenuClosed, last.menu);
        if (now.menu != last.menu && now.menu >= 0) player.SendTutorialEvent(TutorialEventType.MenuOpened, now.menu);
        if (now.skill != last.skill && now.skill >= 0) player.SendTutorialEvent(TutorialEventType.SkillTaken, count: now.skill);
        last = now;
    }

    /// <summary>Reports how far the player has got in the lesson, to show where beginners give up.</summary>
    /// <param name="now">The number of the step with the current text.</param>
    private void ReportProgress(int now)
    {
        if (now == sentence) return;
        sentence = now;
        AnalyticsManager.SendEvent("tutorial_gameplay", ("id", $"{player.battle.setup.mapHeader.mapId}"), ("step", $"{now}"));
    }

    /// <summary>Closes the building menu that the lesson has kept open, once the player has made their choice.</summary>
    private void CloseMenu(bool isAwaited)
    {
        if (isChoiceAwaited && !isAwaited) hud.TryToHideBuildingMenu(player);
        isChoiceAwaited = isAwaited;
    }

    /// <summary>
    /// Tells the lesson when the tooltip of a card has been open long enough to read it. Gamepads can't hover over a card, so with a gamepad a
    /// selected card counts as an open tooltip.
    /// </summary>
    private void ReportTip(float elapsed)
    {
        var isShown = WindowSystem.IsOpen<SkillTipWindowType>() || (playerInput.device == InputDevice.Gamepad && playerInput.skills.aim != null);
        var before = timeOfTip;
        timeOfTip = isShown ? timeOfTip + elapsed : 0;
        if (before < ReadingTime && timeOfTip >= ReadingTime) player.SendTutorialEvent(TutorialEventType.TipRead);
    }

    private void MoveCamera(CameraScale? wanted)
    {
        if (wanted == view) return;
        view = wanted;
        if (view is { leadsAnywhere: true }) hud.gameplay.cameraFocus.Lead(view.targetPosition, view.targetScale, view.duration);
        else hud.gameplay.cameraFocus.Release(view?.duration ?? 0);
    }

    /// <param name="selected">The number of selected buildings.</param>
    /// <param name="newest">The index of the building that was selected last; -1 for none.</param>
    /// <param name="share">The share of garrisons that orders send, in percent.</param>
    /// <param name="menu">The index of the building whose menu is open; -1 for none.</param>
    /// <param name="skill">The slot of the selected card; -1 for none.</param>
    private readonly record struct InputSnapshot(int selected, int newest, int share, int menu, int skill)
    {
        public static InputSnapshot Of(PlayerInput playerInput)
        {
            var selected = playerInput.selection.points;
            return new(selected.Count, selected.LastOrDefault()?.index ?? -1, WholePercent.Of(playerInput.share.percent),
                playerInput.pointWithMenu?.index ?? -1, playerInput.skills.aim?.skill.values.slotIndex ?? -1);
        }
    }
}

/// <summary>Shows the texts of a lesson that pause the match, one after the other, and highlights the buildings that they are about.</summary>
internal sealed class LessonExplanations(HUDScreen hud)
{
    private HintsScreen? open;

    /// <summary>The number of the step whose text was shown last; 0 while the lesson doesn't pause the match.</summary>
    private int shown;

    private TutorialsModule lessons => hud.gameplay.battle.tutorials;

    public void Follow()
    {
        if (open is { isOnScreen: false } && hud.gameplay.battle.status == Battle.Status.Started)
        {
            open = null;
            hud.playerInput!.player.SendTutorialEvent(TutorialEventType.Pressed);
        }
        if (!lessons.isExplaining) shown = 0;
        else if (open == null && lessons.values.sentence != shown && lessons.Find<Say>(lessons.values.sentence) is { } sentence)
        {
            shown = lessons.values.sentence;
            open = WindowSystem.Show<HintsScreen>(screen =>
                screen.OnParametersPass(hud, LessonComponent.FindText(sentence, hud.playerInput!.device),
                    [.. HighlightView.FindHighlighted(hud.gameplay.battle)]));
        }
    }
}
