using KX;
using KX.Content;
using KX.Taptic;
using Stage.Input;
using Stage.Sounds;
using Stage.Windows;
using VL2.Database.EnergySkills;
using VL2.Database.EnergySkills.Conditions;

namespace VL2.Gameplay.Modules.Input;

/// <summary>The player takes a skill in hand, aims with it, and casts it or puts it away.</summary>
public sealed class SkillHand(PlayerInput person)
{
    private readonly Player player = person.player;
    private readonly AimPointer aimPointer = new(person);
    private readonly HashSet<SkillItem> knownSkills = [];

    /// <summary>The skill in the player's hand.</summary>
    public SkillAim? aim { get; private set; }

    /// <summary>
    /// Whether the player knows a skill: whoever has cast it once knows what it is for, in later matches, too. Friends at the same machine may be new
    /// to it.
    /// </summary>
    public bool Knows(SkillItem skill)
        => knownSkills.Contains(skill) || (person.root.people.Count == 1 && KeyOf(skill) is { } key && PlayerPrefs.GetBool(key, false));

    /// <summary>Why the player can't cast a skill now, with the number that the reason names. Nothing if they can.</summary>
    public static (LocalizationKey reason, float value)? FindObstacle(SkillItem skill)
    {
        if (skill.battle.status == Battle.Status.WaitingForGameStart) return ("Order|NotStarted", 0);
        if (skill.battle.status == Battle.Status.Stopped || skill.battle.session.isOffline || skill.owner.values.dead) return ("Order|NotNow", 0);
        if (skill.isLocked || skill.isForbidden) return ("Skill|Locked", 0);
        if (skill.timeToWait > 0) return ("Skill|CoolsDown", MathF.Ceiling(skill.timeToWait));
        if (skill.isInVain) return ("Skill|InVain", 0);
        return skill.CanBeActivated(checkCooldown: true) ? null : ("Skill|TooLittleEnergy", 0);
    }

    /// <summary>Takes the skill of a slot in hand, or puts it away when it is there already.</summary>
    public void ToggleSkill(int slotIndex)
    {
        if (aim?.skill.values.slotIndex == slotIndex) PutSkillAway();
        else TakeSkill(slotIndex);
    }

    /// <summary>Takes the skill of a slot in hand. One that needs no place is cast at once.</summary>
    /// <param name="isDragged">The skill is dragged from its button. Some that need no place are cast only at the end of that.</param>
    public void TakeSkill(int slotIndex, bool isDragged = false)
    {
        PutSkillAway();
        if (player.battle.skills.FindItemBySlotIndex(player, slotIndex) is not { } skill) return;
        if (FindObstacle(skill) is var (reason, value))
        {
            Refuse(reason, value);
            return;
        }
        if (person.gesture is not WayDrawing) person.gesture = null; // the other hand may still be drawing an order
        person.root.hud?.TryToHideBuildingMenu(player);
        var taken = new SkillAim(person, skill);
        if (IsCastAtOnce(taken, isDragged))
        {
            Cast(taken);
            return;
        }
        aim = taken;
        aim.PointAt(null);
        if (person.device == InputDevice.Gamepad) person.joystick.BeginAim(aim);
        Sound.Play(Theme.dragSound);
    }

    /// <returns>Whether there was a skill in hand.</returns>
    public bool PutSkillAway()
    {
        if (aim == null) return false;
        aim = null;
        Sound.Play(Theme.dropSound);
        return true;
    }

    /// <summary>
    /// The pointer that has dragged the skill from its button was let go: over the land that casts it. Nobody who has let go expects to hold it
    /// still, so after a miss it lies in its place again.
    /// </summary>
    public void DropSkill()
    {
        Aim();
        if (aim?.place == null) PutSkillAway();
        else CastSkill();
        LetGo();
    }

    /// <summary>Casts the skill in hand where it points. If it would hit nobody there it says so instead, and waits for the next click.</summary>
    /// <returns>Whether there was a skill in hand.</returns>
    public bool CastSkill()
    {
        Aim();
        if (aim is not { } cast) return false;
        if (cast.place == null) return true;
        if (cast.needsTarget && cast.targets.Count == 0)
        {
            Refuse(FindReason(cast));
            cast.hasMissed = true;
            if (cast.isLostByMiss) aim = null;
        }
        else
        {
            aim = null;
            Learn(cast.skill);
            Cast(cast);
        }
        return true;
    }

    /// <summary>Aims where the player points now. Others can take the skill out of the player's hand: by theft, or by silence.</summary>
    internal void Aim()
    {
        if (aim != null && (!IsInItsSlot(aim.skill) || FindObstacle(aim.skill) != null)) PutSkillAway();
        aimPointer.Follow();
        aim?.PointAt(aimPointer.isOnLand ? person.root.ScreenToWorld(aimPointer.place) : null);
    }

    internal void LetGo() => aim = null;

    /// <summary>Says where the person points why something can't be done.</summary>
    internal void Refuse(LocalizationKey reason, float value = 0) => person.Refuse(aimPointer.place, reason, value);

    private static bool IsCastAtOnce(SkillAim skill, bool isDragged)
        => skill.element.activateCondition is SkillModificatorConditionInstant condition
            && (!isDragged || condition.touchControl == SkillModificatorConditionInstant.TouchActivationControl.DragBegin);

    private static bool IsInItsSlot(SkillItem skill) => skill.battle.skills.FindItemBySlotIndex(skill.owner, skill.values.slotIndex) == skill;

    /// <summary>Why a cast would hit nobody, or better: whom it could hit.</summary>
    private static LocalizationKey FindReason(SkillAim missed)
    {
        if (missed.isTooEarly) return "Skill|TooEarly";
        return missed.request == SkillAim.anyPlace ? "Skill|HitsNobody" : missed.request;
    }

    private void Learn(SkillItem skill)
    {
        if (knownSkills.Add(skill) && person.root.people.Count == 1 && KeyOf(skill) is { } key) PlayerPrefs.SetBool(key, true);
    }

    /// <summary>
    /// The key under which a skill is known: the same for a card at all its levels. A skill that is no card has none, since it belongs to its land.
    /// </summary>
    private static string? KeyOf(SkillItem skill)
        => skill.skillInfo?.skillDescription is { } card ? $"Battle.KnowsSkill.{card.title.key}" : null;

    private void Cast(SkillAim aim)
    {
        aim.Cast();
        person.practice.NoteCast();
        person.Feel(TapticType.Heavy);
    }
}

/// <summary>Where the player aims with a skill: at the mouse or a finger, whether held or not, or where the stick of a gamepad has led.</summary>
internal sealed class AimPointer(PlayerInput person)
{
    /// <summary>The place on the screen.</summary>
    public Vector2 place { get; private set; }

    /// <summary>Whether a skill could be cast there. The interface lies over the land.</summary>
    public bool isOnLand { get; private set; }

    public void Follow()
    {
        if (person.device == InputDevice.Gamepad)
        {
            place = person.root.camera.WorldToScreen(person.joystick.place);
            isOnLand = true;
            return;
        }
        var finger = Pointers.touches.FirstOrDefault();
        var isTouched = finger.pointer > 0;
        var isSomewhere = isTouched || person.device != InputDevice.Touch;
        if (isSomewhere) place = isTouched ? finger.position : Pointers.mouse;
        isOnLand = isSomewhere && WindowInput.FindAt(place) == person.root;
    }
}
