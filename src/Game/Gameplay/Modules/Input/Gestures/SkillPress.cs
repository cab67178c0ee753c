using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>A press on the land with a skill in hand. It is cast where the pointer is let go.</summary>
/// <param name="point">The building that was pressed, whoever owns it.</param>
public sealed class SkillPress(PlayerInput person, PointInfo? point, int button = 0) : Gesture(person, button)
{
    /// <summary>
    /// After a miss the skill still lies in the player's hand, while they may think of their army again. So a drag from an own building sends that,
    /// unless the skill would hit somebody there.
    /// </summary>
    public override Gesture TurnIntoDrag()
    {
        if (point?.Obeys(player) != true || person.skills.aim is not { hasMissed: true, targets.Count: 0 }) return this;
        person.skills.PutSkillAway();
        person.selection.Borrow(point);
        return new WayDrawing(person, button, point);
    }

    public override void Complete() => person.skills.CastSkill();
}
