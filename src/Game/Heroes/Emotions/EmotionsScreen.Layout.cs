/*
 * Builds the hero's emotions page around one new EmotionsPopupComponent.
 */
using Stage.Windows;

namespace VL2.Heroes;

public sealed partial class EmotionsScreen
{
    protected override void BuildLayout(Ui ui) => BuildPage(ui, "Hero|Emotions", new EmotionsPopupComponent());
}
