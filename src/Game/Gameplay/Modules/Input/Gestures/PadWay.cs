using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Shows where units would go as long as a button of a gamepad is held. Other buttons send them, as often as the player likes.</summary>
public sealed class PadWay(PlayerInput person, PointInfo start) : WayDrawing(person, NoMouseButton, start)
{
    private const int NoMouseButton = -1;

    public override void Complete() { }

    protected override PointInfo? FindPointed() => person.joystick.FindTarget();
}
