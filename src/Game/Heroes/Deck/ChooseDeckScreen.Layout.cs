using Stage.Windows;

namespace VL2.Heroes;

public sealed partial class ChooseDeckScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, isFree ? "Deck|FreeTitle" : "Deck|Title", new ChooseDeckComponent(pictures, slot));
}
