using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Heroes;

public sealed partial class HeroInventoryItemsInfoScreen
{
    private const float FilterWidth = 270;

    private readonly ListComponent groups = new() { template = () => new KnownPiecesComponent(), layout = new LineLayout(true, Theme.gap) };
    private DropDownComponent heroes = null!, rarities = null!;

    protected override void BuildLayout(Ui ui)
    {
        (heroes, rarities) = (ui.DropDown(), ui.DropDown());
        ui.Page("Gear|Title", ui.Panel(groups)).Back(new BackButtonComponent())
            .Corner(heroes.Width(FilterWidth)).Corner(rarities.Width(FilterWidth));
    }
}
