using KX;
using Stage.Input;
using Stage.Windows;

namespace VL2.Gameplay.Modules.Input;

/// <summary>Where the player aims with a skill: at the mouse or a finger, whether held or not, or where the stick of a gamepad has led.</summary>
internal sealed class AimPointer(PlayerInput person)
{
    /// <summary>On the screen.</summary>
    public Vector2 place { get; private set; }

    /// <summary>Whether a skill could be cast there. The interface lies over the land.</summary>
    public bool isOnLand { get; private set; }

    public void Follow()
    {
        var (device, finger) = (person.device, Pointers.touches.FirstOrDefault());
        if (device == InputDevice.Gamepad) place = person.root.camera.WorldToScreen(person.joystick.place);
        else if (finger.pointer > 0) place = finger.position;
        else if (device != InputDevice.Touch) place = Pointers.mouse;
        isOnLand = device == InputDevice.Gamepad || ((device != InputDevice.Touch || finger.pointer > 0) && WindowInput.FindAt(place) == person.root);
    }
}
