using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Seasons.Places;

public sealed partial class PlacesScreen
{
    private const float Widest = 900;

    protected override void BuildLayout(Ui ui) => ui.Page("Season|Places", new PlacesComponent().MaxWidth(Widest)).Back(new BackButtonComponent());
}
