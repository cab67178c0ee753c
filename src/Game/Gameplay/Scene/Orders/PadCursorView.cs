using Stage.Scene;
using VL2.Database;

namespace VL2.Gameplay.Scene.Orders;

/// <summary>The ring that the player leads over the land with the stick of a gamepad, to choose another building.</summary>
public sealed class PadCursorView : Node
{
    private readonly GameplayComponent root;
    private readonly SelectionComponent ring;

    public PadCursorView(GameplayComponent root)
    {
        this.root = root;
        scale = new(1, root.battle.parameters.world.aspectRatio); // it lies on the ground
        ring = Add(new SelectionComponent(root.pictures, root.battle.parameters.visual));
    }

    protected override void Update(float elapsed)
    {
        if (root.controls is not { joystick: var joystick, player: var player }) return;
        ring.SetShown(joystick.isChoosing);
        if (!joystick.isChoosing) return;
        position = joystick.place;
        ring.SetColor(player.race.GetColors(player.info).selectionColor);
    }
}
