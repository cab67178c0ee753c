/*
 * Lays the match as the first root and adds a foreground in the scenery's air only for an actor.
 */
using Stage.Windows;
using VL2.UI.Gameplay.GameplayForeground.Components;

namespace VL2.UI.Gameplay.Gameplay;

public sealed partial class GameplayScreen
{
    protected override void BuildLayout(Ui ui)
    {
        var battle = ui.Root(new GameplayComponent(pictures, setup));
        if (battle.actor != null) ui.Root(new GameplayForegroundComponent(battle.camera.ground.scenery.style.air));
    }
}
