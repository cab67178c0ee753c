using Stage.Windows;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Heroes;

public sealed partial class ChooseDeckScreen
{
    private const float FaceSize = 68, ChoiceWidth = 300;

    protected override void BuildLayout(Ui ui)
    {
        var heroes = ui.Variants(Tag.Tag1);
        heroes.repeatAfterBorder = true;
        ui.Page("Deck|Title", new ChooseDeckComponent(pictures)).Back(new BackButtonComponent())
            .Corner(new PortraitComponent().Size(FaceSize, FaceSize).Align(Align.Center)).Corner(heroes.Width(ChoiceWidth).Align(Align.Center));
    }
}
