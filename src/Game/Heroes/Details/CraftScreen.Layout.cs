/*
 * Builds the hero details page around one new CraftContentComponent.
 */
using Stage.Windows;

namespace VL2.Heroes;

public sealed partial class CraftScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Details", new CraftContentComponent(pictures));
}
