using KX;
using Stage.Input;
using Stage.Scene;
using VL2.Database.EnergySkills;
using VL2.Database.Input;
using VL2.Gameplay.Modules.Gameplay;
using VL2.Gameplay.Modules.Input;
using VL2.Gameplay.Modules.Units;
using VL2.Gameplay.Scene.Units;
using VL2.Views;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>What a skill itself shows while a player aims with it: something at the pointer, and something at each whom it would hit.</summary>
/// <param name="above">Where what flies belongs.</param>
internal sealed class AimingLooks(GameplayComponent root, PlayerInput person, Node above)
{
    private readonly ShownEffects shown = new(root, above, isSeenInFog: true);

    public void Update(SkillAim? aim)
    {
        if (aim?.place is { } place && FindLooks(aim) is { } looks) Show(aim, place, looks);
        shown.Paint();
    }

    private void Show(SkillAim aim, Vector2 place, VisualEffectsInfo looks)
    {
        var source = FindSource();
        var (owner, range) = (aim.skill.owner.info.GetPalette()!.flagColor, aim.range);
        if (looks.mouseCursorEffect is { } cursor && looks.mouseCursorInputMask.HasFlag(source)) shown.Show(new(0, cursor), place, range, owner);
        if (looks.onHilightEveryObjectEffect is not { } mark || !looks.everyObjectHighlightInputMask.HasFlag(source)) return;
        foreach (var target in aim.targets)
            if (target is PointInfo point) shown.Show(new(0, mark, point.index), point.position, range, owner);
            else if (target is Unit unit)
                shown.Show(new(0, mark, unit: unit.id), UnitPlace.Find(unit, root.battle.clock.tickProgress).position, range, owner);
    }

    private InputSource FindSource() => person.device switch
    {
        InputDevice.Touch => InputSource.Touch,
        InputDevice.Gamepad => InputSource.Joystick,
        _ => InputSource.KeyboardAndMouse,
    };

    private VisualEffectsInfo? FindLooks(SkillAim aim)
    {
        foreach (var looks in aim.element.visualEffects)
            if (root.battle.players.IsShownHere(looks.showEffectFor, aim.skill.owner)) return looks;
        return null;
    }
}
