using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Where the player aims with a skill: at the mouse or a finger, whether held or not, or where the stick of a gamepad has led.</summary>
internal sealed class AimPointer(PlayerInput person)
{
    private readonly GameplayComponent root = person.root;

    /// <summary>Of the stick, in units of the screen each second.</summary>
    private const float Speed = 750;

    /// <summary>By the stick.</summary>
    private bool isLed;

    /// <summary>On the screen.</summary>
    public Vector2 place { get; private set; }

    /// <summary>Whether a skill could be cast there. The interface lies over the land.</summary>
    public bool isOnLand { get; private set; }

    public void Step(float elapsed, SkillAim? aim)
    {
        var (device, finger) = (person.device, Pointers.touches.FirstOrDefault());
        if (device == InputDevice.Gamepad) FollowStick(elapsed, aim);
        else if (finger.pointer > 0) place = finger.position;
        else if (device != InputDevice.Touch) place = Pointers.mouse;
        isOnLand = device == InputDevice.Gamepad || ((device != InputDevice.Touch || finger.pointer > 0) && WindowSystem.FindAt(place) == root);
    }

    /// <summary>The stick begins at the nearest of those whom the skill can hit.</summary>
    public void Begin(SkillAim aim)
    {
        if (person.device == InputDevice.Gamepad) JumpToNearest(aim);
    }

    /// <summary>Let go, it comes to rest on a building.</summary>
    private void FollowStick(float elapsed, SkillAim? aim)
    {
        place = Vector2.Max(Vector2.zero, Vector2.Min(root.size, place + person.pad.left * Speed * elapsed));
        var wasLed = isLed;
        isLed = person.pad.left != Vector2.zero;
        if (wasLed && !isLed && aim is { snapsToPoints: true }) JumpToNearest(aim);
    }

    private void JumpToNearest(SkillAim aim)
    {
        var from = root.ScreenToWorld(place);
        if (aim.candidates.MinBy(candidate => Vector2.Distance(from, candidate.position)) is { } nearest) place = root.camera.WorldToScreen(nearest.position);
    }
}
