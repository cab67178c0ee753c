using Stage.Windows;

namespace VL2.Rewards;

public sealed partial class OpenChestScreen
{
    protected override void BuildLayout(Ui ui) => ui.Root(content);
}
