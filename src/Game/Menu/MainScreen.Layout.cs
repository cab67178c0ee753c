using Stage.Windows;
using Stage.Windows.Components;
using VL2.Chat;
using VL2.News;
using VL2.Notifications;
using VL2.People;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Menu;

public sealed partial class MainScreen
{
    private readonly PlayerVillage village = new();

    private VillageLife life = null!;
    private PageComponent page = null!;
    private ButtonComponent settings = null!, gallery = null!, quit = null!, library = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        page = ui.Page(default, new MenuComponents(pictures)).Land(village)
            .Back(new ProfileButtonComponent()).Corner(new NotificationsButtonComponent()).Corner(new ResourcesPanelModule())
            .Corner(new FriendsButtonComponent())
            .Corner(gallery = ui.Button("Start|Gallery")).Corner(new ChatButtonComponent()).Corner(new NewsButtonComponent())
            .Corner(library = ui.Sign("icon/book", "Library|Title"))
            .Corner(settings = ui.Sign("icon/gear", "Settings|Title")).Corner(quit = ui.Sign("icon/close", "Menu|Quit"));
        life = ui.Module(new VillageLife(village));
    }
}
