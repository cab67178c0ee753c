using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Modules;
using VL2.UI.Components;

namespace VL2.Library;

public sealed partial class LibraryPopupScreen
{
    private readonly TextComponent header = new() { role = TextRole.Heading }, text = new() { role = TextRole.Story };
    private readonly LibraryRunMapButtonComponent tryIt = new();
    private readonly ButtonComponent prevButton = new(), nextButton = new(), collectButton = new() { kind = ButtonKind.Next };
    private readonly ShareButtonComponent share = new();
    private BookComponent book = null!;

    protected override void BuildLayout(Ui ui)
    {
        prevButton.SetIcon("icon/left");
        nextButton.SetIcon("icon/arrow");
        book = ui.Root(new BookComponent(ui.Column(header, text),
            ui.Row(new BackButtonComponent(), share, ui.Spacer(), tryIt, collectButton, ui.Spacer(), prevButton, nextButton)));
        ui.Module(new BackgroundCloseable());
    }
}
