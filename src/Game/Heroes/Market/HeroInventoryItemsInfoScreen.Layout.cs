using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Heroes;

public sealed partial class HeroInventoryItemsInfoScreen
{
    private const float FilterWidth = 270;

    private DropDownComponent heroes = null!, rarities = null!;
    private TextComponent foundTitle = null!, missingTitle = null!;
    private ListComponent found = null!, missing = null!;

    protected override void BuildLayout(Ui ui)
    {
        (heroes, rarities) = (ui.DropDown(), ui.DropDown());
        (foundTitle, missingTitle) = (ui.Text(default, TextRole.Heading), ui.Text(default, TextRole.Heading));
        (found, missing) = (ui.Tiles(KnownPieceComponent.Width, () => new KnownPieceComponent()),
            ui.Tiles(KnownPieceComponent.Width, () => new KnownPieceComponent()));
        ui.Page("Gear|Title", ui.Panel(foundTitle, found, missingTitle, missing)).Back(new BackButtonComponent())
            .Corner(heroes.Width(FilterWidth)).Corner(rarities.Width(FilterWidth));
    }
}
