using KX;
using KX.Content;
using KX.Taptic;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;
using VL2.Database.EnergySkills.Filters;
using VL2.Gameplay.HUD;
using static VL2.Gameplay.Modules.PlayersModule;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Lets the player select a card, aim with it, and cast it or put it away.</summary>
public sealed class SkillCasting(PlayerInput playerInput)
{
    private readonly Player player = playerInput.player;
    private readonly AimPointer aimPointer = new(playerInput);
    private readonly HashSet<SkillItem> knownSkills = [];

    /// <summary>The aim of the selected card; null if no card is selected.</summary>
    public SkillAim? aim { get; private set; }

    /// <summary>
    /// Whether the player has already aimed with this skill and cast it, in this match or an earlier one. With several players at this machine,
    /// earlier matches don't count, because somebody else may have cast the skill then.
    /// </summary>
    public bool Knows(SkillItem skill)
        => knownSkills.Contains(skill) || (playerInput.root.playerInputs.Count == 1 && KeyOf(skill) is { } key && PlayerPrefs.GetBool(key, false));

    /// <summary>The text that says why a skill can't be cast now, and the number to insert into it; null if the skill can be cast.</summary>
    public static (LocalizationKey reason, float value)? FindObstacle(SkillItem skill)
    {
        if (skill.battle.status == Battle.Status.WaitingForGameStart) return ("Order|NotStarted", 0);
        if (skill.battle.status == Battle.Status.Stopped || skill.battle.session.isOffline || skill.owner.values.dead) return ("Order|NotNow", 0);
        if (skill.isLocked || skill.isForbidden) return ("Skill|Locked", 0);
        if (skill.cooldownLeft > 0) return ("Skill|CoolsDown", MathF.Ceiling(skill.cooldownLeft));
        if (IsForLostThings(skill)) return ("Skill|NothingLeft", 0);
        if (skill.isPointless) return ("Skill|InVain", 0);
        return skill.CanBeActivated(checkCooldown: true) ? null : ("Skill|TooLittleEnergy", 0);
    }

    /// <summary>Selects the card of a slot, or deselects it.</summary>
    public void ToggleSkill(int slotIndex)
    {
        if (aim?.skill.values.slotIndex == slotIndex) DeselectCard();
        else SelectCard(slotIndex);
    }

    /// <summary>Selects the card of a slot. A skill that needs no aiming is cast at once.</summary>
    /// <param name="isDragged">Whether the card is being dragged. Some skills that need no aiming are then cast only at the end of the drag.</param>
    public void SelectCard(int slotIndex, bool isDragged = false)
    {
        DeselectCard();
        if (player.battle.skills.FindItemBySlotIndex(player, slotIndex) is not { } skill) return;
        if (FindObstacle(skill) is var (reason, value))
        {
            ShowRefusal(reason, value);
            return;
        }
        if (playerInput.gesture is not OrderGesture) playerInput.gesture = null; // the player may still be drawing an order with the other hand
        playerInput.root.hud?.TryToHideBuildingMenu(player);
        var taken = new SkillAim(playerInput, skill);
        if (IsCastAtOnce(taken, isDragged))
        {
            Cast(taken);
            return;
        }
        aim = taken;
        aim.PointAt(null);
        if (playerInput.device == InputDevice.Gamepad) playerInput.joystick.BeginAim(aim);
        Sound.Play(Theme.dragSound);
    }

    /// <returns>Whether a card was selected.</returns>
    public bool DeselectCard()
    {
        if (aim == null) return false;
        aim = null;
        Sound.Play(Theme.dropSound);
        return true;
    }

    /// <summary>Ends the drag of a card, and casts the card if it is over the land. The card is deselected in any case, even after a miss.</summary>
    public void DropSkill()
    {
        Aim();
        if (aim?.place == null) DeselectCard();
        else CastSkill();
        StopAiming();
    }

    /// <summary>
    /// Casts the selected skill at the position to which the player points. If the skill needs a target and would hit nothing there, it isn't cast,
    /// and a message explains why.
    /// </summary>
    /// <returns>Whether a card was selected.</returns>
    public bool CastSkill()
    {
        Aim();
        if (aim is not { } cast) return false;
        if (cast.place == null) return true;
        if (cast.wouldMiss)
        {
            ShowRefusal(FindReason(cast));
            cast.hasMissed = true;
            if (cast.deselectsOnMiss) aim = null;
        }
        else
        {
            aim = null;
            Learn(cast.skill);
            Cast(cast);
        }
        return true;
    }

    /// <summary>Aims at the position to which the player points. Deselects the card if it can't be cast any more.</summary>
    internal void Aim()
    {
        if (aim != null && (!IsInItsSlot(aim.skill) || FindObstacle(aim.skill) != null)) DeselectCard();
        aimPointer.Follow();
        aim?.PointAt(aimPointer.isOnLand ? playerInput.root.ScreenToWorld(aimPointer.place) : null);
    }

    internal void StopAiming() => aim = null;

    /// <summary>Explains at the pointer why an action isn't possible.</summary>
    internal void ShowRefusal(LocalizationKey reason, float value = 0) => playerInput.ShowRefusal(aimPointer.place, reason, value);

    /// <summary>
    /// Whether the skill can only hit the player's own soldiers or buildings, and none are left. An ally may still be fighting then.
    /// </summary>
    private static bool IsForLostThings(SkillItem skill)
        => Array.Find(skill.skillData.items, element => element.isSpendsEnergy)?.filter is SkillRangeFilterBase { ownerFilter: PlayersFilter.Me }
            && AllyFightsOnHint.HasLostEverything(skill.owner);

    private static bool IsCastAtOnce(SkillAim skill, bool isDragged)
        => skill.element.activateCondition is SkillModificatorConditionInstant condition
            && (!isDragged || condition.touchControl == SkillModificatorConditionInstant.TouchActivationControl.DragBegin);

    private static bool IsInItsSlot(SkillItem skill) => skill.battle.skills.FindItemBySlotIndex(skill.owner, skill.values.slotIndex) == skill;

    /// <summary>The text that explains a miss. If possible, it says what the skill can hit.</summary>
    private static LocalizationKey FindReason(SkillAim missed)
    {
        if (missed.isAtGarrison) return "Skill|TooEarly";
        return missed.request == SkillAim.anyPlace ? "Skill|HitsNobody" : missed.request;
    }

    private void Learn(SkillItem skill)
    {
        if (knownSkills.Add(skill) && playerInput.root.playerInputs.Count == 1 && KeyOf(skill) is { } key) PlayerPrefs.SetBool(key, true);
    }

    /// <summary>
    /// The name of the preference that stores whether the player knows a skill; null for a skill without a card. All levels of a card share the
    /// preference.
    /// </summary>
    private static string? KeyOf(SkillItem skill)
        => skill.skillInfo?.skillDescription is { } card ? $"Battle.KnowsSkill.{card.title.key}" : null;

    private void Cast(SkillAim aim)
    {
        aim.Cast();
        playerInput.gamepadExperience.NoteCast();
        playerInput.Rumble(TapticType.Heavy);
    }
}

/// <summary>Where the player aims with a card: at the position of the mouse or finger, or of the gamepad's cursor.</summary>
internal sealed class AimPointer(PlayerInput playerInput)
{
    /// <summary>The position on the screen.</summary>
    public Vector2 place { get; private set; }

    /// <summary>Whether the player aims at the land, and not at the interface.</summary>
    public bool isOnLand { get; private set; }

    public void Follow()
    {
        if (playerInput.device == InputDevice.Gamepad)
        {
            place = playerInput.root.camera.WorldToScreen(playerInput.joystick.place);
            isOnLand = true;
            return;
        }
        var finger = Pointers.touches.FirstOrDefault();
        var isTouched = finger.pointer > 0;
        var hasPosition = isTouched || playerInput.device != InputDevice.Touch;
        if (hasPosition) place = isTouched ? finger.position : Pointers.mouse;
        isOnLand = hasPosition && WindowInput.FindAt(place) == playerInput.root;
    }
}
