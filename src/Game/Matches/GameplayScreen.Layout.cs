using Stage.Windows;
using VL2.Gameplay;

namespace VL2.Matches;

public sealed partial class GameplayScreen
{
    protected override void BuildLayout(UiBuilder ui)
    {
        ui.Root(gameplay);
        if (gameplay.actor != null) ui.Root(new GameplayForegroundComponent(gameplay.camera.ground.GetStyle(gameplay.camera.shift).air));
    }
}
