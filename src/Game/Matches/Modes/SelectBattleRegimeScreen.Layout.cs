using Stage.Windows;
using VL2.UI.Components;

namespace VL2.Matches;

public sealed partial class SelectBattleRegimeScreen
{
    protected override void BuildLayout(Ui ui)
        => ui.Page("Regime|Title", new MatchKindsComponent()).Back(new BackButtonComponent());
}
