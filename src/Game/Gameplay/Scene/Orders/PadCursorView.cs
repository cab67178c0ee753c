using Stage.Scene;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>The ring that the player leads over the land with the stick of a gamepad, to choose another building.</summary>
public sealed class PadCursorView : Node
{
    private readonly PlayerInput person;
    private readonly SelectionComponent ring;

    public PadCursorView(GameplayComponent root, PlayerInput person)
    {
        this.person = person;
        scale = new(1, root.battle.parameters.world.aspectRatio); // it lies on the ground
        ring = Add(new SelectionComponent(root.pictures, root.battle.parameters.visual));
    }

    protected override void Update(float elapsed)
    {
        var (joystick, player) = (person.joystick, person.player);
        ring.SetShown(joystick.isChoosing);
        if (!joystick.isChoosing) return;
        position = joystick.place;
        ring.SetColor(player.race.GetColors(player.info).selectionColor);
    }
}
