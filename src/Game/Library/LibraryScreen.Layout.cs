using Stage.Windows;
using VL2.UI.Components;

namespace VL2.Library;

public sealed partial class LibraryScreen
{
    protected override void BuildLayout(Ui ui) => ui.Page("Library|Title", new TabsLibraryComponent(Open)).Back(new BackButtonComponent());
}
