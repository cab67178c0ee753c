using Stage.Windows;

namespace VL2.UI.Gameplay.Gameplay;

public sealed partial class GameplayScreen
{
    protected override void BuildLayout(Ui ui) => ui.Root(new GameplayComponent(pictures, setup));
}
