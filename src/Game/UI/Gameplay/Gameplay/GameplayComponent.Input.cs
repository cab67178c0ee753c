using KX;
using Stage.Windows;
using VL2.Gameplay;
using Input = VL2.Gameplay.Modules.Input;

namespace VL2.UI.Gameplay.Gameplay;

// Leads the mouse to the match's input. Presses on the interface never come here, since its windows lie above.
public sealed partial class GameplayComponent
{
    public override bool takesPointer => true;

    public Input.Module? input => battle.GetModule<Input.Module>();

    /// <summary>Places on the screen are those of the stage.</summary>
    public Vector2 ScreenToWorld(Vector2 place) => camera.ScreenToWorld(place);

    public override bool OnPointerDown(PointerEvent press)
    {
        if (battle.status == Battle.Status.Started) input?.OnPointerDown(press);
        return true;
    }

    public override void OnPointerUp(PointerEvent release)
    {
        if (battle.status == Battle.Status.Started) input?.OnPointerUp(release);
    }
}
