using KX;
using Stage.Input;
using Stage.Scene;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.Scene.Skills;

/// <summary>The skill in the player's hand, beside the mouse. A finger would cover it, and a gamepad has no pointer.</summary>
internal sealed class SkillCursorIcon(GameplayComponent root, PlayerInput person) : Sprite
{
    private static readonly Vector2 offset = new(34, 36);

    protected override void LateUpdate(float elapsed)
    {
        var aim = person.device is InputDevice.Mouse or InputDevice.Keyboard ? person.skills.aim : null;
        alpha = aim == null ? 0 : 1;
        if (aim?.skill.skillInfo?.skillDescription is not { } skill) return;
        picture = root.pictures.Get(skill.iconResource);
        scale = new(0.7f, 0.7f);
        var half = picture.size * scale / 2;
        var pointer = aim.place is { } place ? root.camera.WorldToScreen(place) : Pointers.mouse;
        position = Vector2.Max(half, Vector2.Min(root.size - half, pointer + offset)); // never beyond the edge
    }
}
