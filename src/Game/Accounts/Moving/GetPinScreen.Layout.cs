using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class GetPinScreen
{
    private const float Width = 640, PaleAlpha = 0.4f;

    private readonly TextComponent code = new() { role = TextRole.BigNumber, textAlign = TextAlign.Center };
    private readonly TextComponent address = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly ProgressComponent timeLeft = new();
    private LoadingComponent loading = null!;

    private TextComponent where = null!;

    protected override void BuildLayout(Ui ui)
    {
        loading = new LoadingComponent(ui.Column(code, address, timeLeft));
        ui.Popup(Width, ui.Text("Account|Leave", TextRole.Heading), where = ui.Text(), loading, ui.Text("Account|ComesAlong", TextRole.Small),
            ui.NextButton("Common|Ok"));
        ui.Module(new BackgroundCloseable());
    }
}
