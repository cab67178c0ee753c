using KX.Content;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Map.TutorialActions;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Tutorials;

namespace VL2.Gameplay.HUD;

/// <summary>Shows the texts of the map's lesson at the top of the screen, spoken by the player's hero. Players can skip the lesson.</summary>
public sealed class LessonComponent : SpeechComponent
{
    private const Key LeaveKey = Key.Tab;
    private const PadButton LeaveButton = PadButton.West;

    private readonly HUDScreen hud;
    private LocalizationKey said;

    public LessonComponent(HUDScreen hud, Player pupil) : base(pupil)
    {
        (this.hud, showOnStart) = (hud, false);
        text.Width(TextWidth);
        var leave = Add(new ButtonComponent { kind = ButtonKind.Card, layout = StackLayout.instance, skipsNavigation = true }.Align(Align.Center));
        leave.SetText("Lesson|Leave");
        leave.label.role = TextRole.Small;
        leave.SetCallback(Leave);
        leave.Add(new KeyPrompt(hud.playerInput!, LeaveKey, LeaveButton).Margin((0, -16, -18, 0)).Align(Align.End, Align.Start));
    }

    /// <summary>
    /// How far down the screen the lesson's texts have reached so far, as a y coordinate. The view keeps the buildings below it. The value never
    /// decreases, because the buildings would then move while players aim at them.
    /// </summary>
    public float lowestEdge { get; private set; }

    private TutorialsModule lessons => hud.gameplay.battle.tutorials;

    public override bool takesPointer => true;

    public override bool OnPointerDown(PointerEvent press) => true;

    public bool OnKey(Key key) => key == LeaveKey && LeaveByKey();

    public bool OnPadButton(PadButton button) => button == LeaveButton && LeaveByKey();

    /// <summary>Updates the text. Must be called in each frame, even while the panel is hidden.</summary>
    public void Follow()
    {
        var key = lessons.Find<Say>(lessons.values.sentence) is { } sentence ? FindText(sentence, hud.playerInput!.device) : default;
        var isNeeded = !key.IsNone() && !lessons.isExplaining && hud.gameplay.battle.tick > 0 && hud.gameplay.battle.status != Battle.Status.Stopped
            && !hud.playerInput!.player.values.ended;
        SetShown(isNeeded);
        if (isVisible) lowestEdge = MathF.Max(lowestEdge, placeOnStage.yMax);
        if (key == said || !isNeeded) return;
        if (!said.IsNone()) motion.Hop();
        Sound.Play(Theme.openSound);
        said = key;
        text.SetText(key);
    }

    internal static LocalizationKey FindText(Say sentence, InputDevice device)
    {
        var special = device switch
        {
            InputDevice.Gamepad => sentence.gamepadText,
            InputDevice.Touch => sentence.touchText,
            InputDevice.Keyboard when !LastInputDevice.hasClicked => sentence.keyboardText,
            _ => default,
        };
        return special.IsNone() ? sentence.text : special;
    }

    /// <summary>
    /// Handles the key and the gamepad button for skipping the lesson. If skipping would end the match, they only open the menu, because players can
    /// press the key by mistake.
    /// </summary>
    private bool LeaveByKey()
    {
        if (!isVisible) return false;
        if (hud.gameplay.battle.mapHeader.isOnlyLesson) hud.OnBackAction();
        else Leave();
        return true;
    }

    /// <summary>Ends the lesson. On a map that has nothing but the lesson, the player leaves the match.</summary>
    private void Leave()
    {
        var map = hud.gameplay.battle.mapHeader;
        if (map.isOnlyLesson)
        {
            hud.Leave();
            return;
        }
        CompletedBeginnerTasks.MarkSkipped(map);
        hud.playerInput!.player.SendTutorialEvent(TutorialEventType.Left);
    }
}
