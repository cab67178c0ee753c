using Stage.Windows;
using VL2.Chat;
using VL2.News;
using VL2.Notifications;
using VL2.People;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Menu;

public sealed partial class MainScreen
{
    private readonly Countryside village = new();

    protected override void BuildLayout(Ui ui)
        => ui.Page(default, new MenuComponents(pictures)).Land(village)
            .Back(new ProfileButtonComponent()).Corner(new ResourcesPanelModule()).Corner(new NotificationsButtonComponent())
            .Corner(new FriendsButtonComponent())
            .Corner(ui.Button("Start|Gallery", default, Tag.Tag2)).Corner(new ChatButtonComponent()).Corner(new NewsButtonComponent())
            .Corner(ui.Sign("icon/book", "Library|Title", Tag.Tag4))
            .Corner(ui.Sign("icon/gear", "Settings|Title", Tag.Tag1)).Corner(ui.Sign("icon/close", "Menu|Quit", Tag.Tag3));
}
