using KX;
using Stage.Input;
using Stage.Windows;
using VL2.Database.Skills;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Where the player aims with a skill: at the mouse or a finger, whether held or not, or where the stick of a gamepad has led.</summary>
internal sealed class AimPointer(GameplayComponent root)
{
    /// <summary>Of the stick, in units of the screen each second.</summary>
    private const float Speed = 750;

    /// <summary>On the screen.</summary>
    public Vector2 place { get; private set; }

    /// <summary>Whether a skill could be cast there. The interface lies over the land.</summary>
    public bool isOnLand { get; private set; }

    public void Step(float elapsed)
    {
        var (device, finger) = (LastDevice.current, Pointers.touches.FirstOrDefault());
        if (device == InputDevice.Gamepad) place = Vector2.Max(Vector2.zero, Vector2.Min(root.size, place + PadSticks.left * Speed * elapsed));
        else if (finger.pointer > 0) place = finger.position;
        else if (device != InputDevice.Touch) place = Pointers.mouse;
        isOnLand = device == InputDevice.Gamepad || ((device != InputDevice.Touch || finger.pointer > 0) && WindowSystem.FindAt(place) == root);
    }

    /// <summary>The stick begins at the nearest of those whom the skill can hit.</summary>
    public void Begin(IEnumerable<IModifiable> candidates)
    {
        if (LastDevice.current != InputDevice.Gamepad) return;
        var from = root.ScreenToWorld(place);
        if (candidates.MinBy(candidate => Vector2.Distance(from, candidate.position)) is { } nearest) place = root.camera.WorldToScreen(nearest.position);
    }
}
