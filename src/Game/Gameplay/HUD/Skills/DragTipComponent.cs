using KX;
using KX.Content;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Managers;
using Mode = VL2.Database.Input.Mode;

namespace VL2.Gameplay.HUD;

/// <summary>
/// While a card is selected, shows what to aim at and how to deselect the card. Players who have cast the card before see this panel only if there is
/// nobody to hit, after a miss, or if they have turned on tips for skills.
/// </summary>
internal sealed class DragTipComponent : PanelComponent
{
    private readonly HUDScreen hud;
    private readonly PlayerInput playerInput;
    private readonly PanelPlacement placement;
    private readonly ImageComponent icon = new();
    private readonly TextComponent text = new() { role = TextRole.Strong }, way = new() { role = TextRole.Small };
    private SkillAim? shown;

    public DragTipComponent(HUDScreen hud, PlayerInput playerInput)
    {
        (this.hud, this.playerInput, placement) = (hud, playerInput, new(hud, this));
        showOnStart = false;
        layout = LineLayout.Row(Theme.smallGap);
        box.largest = hud.playerInputs.Count > 1 ? 1 : HUDScreen.MaxGrowth; // a larger panel would hide the map from the other players
        padding = (14, 6, 18, 10);
        Add(icon.Size(36, 36).Align(Align.Center));
        var column = Add(new Group { layout = LineLayout.Column(0) }.Align(Align.Center));
        column.Add(text);
        column.Add(way);
    }

    /// <summary>Places the panel over the player's part of the map, where it hides little.</summary>
    public override void Arrange(Rect bounds)
    {
        var height = WindowSystem.screen.height / scale.y; // not place.height, because the text needs more lines in a narrow area
        var key = new Vector2(0, HUDScreen.KeyHeight);
        var middle = bounds.position + scale * bounds.size / 2;
        var found = placement.Keep(new((width, _) => scale * Measure(new(width, height)) + key, home: _ => middle + key / 2,
            hud.FindPart(playerInput)));
        base.Arrange(Unscale(found with { height = found.height - key.y }));
    }

    /// <summary>Updates the panel. Must be called in each frame, even while it is hidden.</summary>
    public void Follow()
    {
        var aim = playerInput.skills.aim is { } taken && IsNeeded(taken) ? taken : null;
        if (aim != null && aim != shown) SetInfo(aim);
        if (aim != null)
        {
            text.SetText(FindRequest(aim));
            way.SetText(FindInstruction(aim));
            way.active = !hud.NamesButtonsOf(playerInput);
            placement.Look();
        }
        SetShown(aim != null);
    }

    private bool IsNeeded(SkillAim aim)
        => aim.hasNoCandidates || aim.hasMissed || UsersManager.instance.settings.drawTipsSkills || !playerInput.skills.Knows(aim.skill);

    private void SetInfo(SkillAim aim)
    {
        shown = aim;
        icon.picture = aim.skill.skillInfo?.skillDescription?.iconResource ?? default;
        placement.Leave();
    }

    private static LocalizationKey FindRequest(SkillAim aim)
    {
        var hint = aim.skill.skillData.keyTipOnDrag;
        if (!hint.IsNone() && !aim.hasNoCandidates) return hint;
        return aim.needsTarget ? aim.request : SkillAim.anyPlace;
    }

    private LocalizationKey FindInstruction(SkillAim aim)
    {
        var isHeld = Pointers.IsMouseDown() || Pointers.touches.Count > 0;
        if (isHeld && aim.place == null) return "Skill|LetGo";
        return playerInput.device switch
        {
            InputDevice.Touch => "Skill|TapAgain",
            InputDevice.Gamepad => playerInput.joystick.layout.mode == Mode.UseSkill ? "Skill|GoBack" : "Skill|LetGoTrigger",
            _ => "Skill|RightClick",
        };
    }
}
