using Stage.Windows;
using VL2.Accounts;

namespace VL2.Menu;

public sealed partial class MainScreen
{
    protected override void BuildLayout(Ui ui)
        => ui.Page("Start|Title", new MenuComponents(pictures)).Sign(new Countryside())
            .Corner(new ProfileButtonComponent()).Corner(ui.Button("Start|Gallery", default, Tag.Tag2))
            .Corner(ui.Button(default, "icon/gear", Tag.Tag1)).Corner(ui.Button(default, "icon/close", Tag.Tag3));
}
