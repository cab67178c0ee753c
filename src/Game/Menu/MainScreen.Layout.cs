using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Chat;
using VL2.News;
using VL2.Notifications;
using VL2.Online;
using VL2.People;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Menu;

public sealed partial class MainScreen
{
    /// <summary>
    /// The height of the server's address above the menu, and its distance from the menu's left edge. A sign appears there if the connection is lost.
    /// </summary>
    private const float PlaceHeight = 22, PlaceIndent = 22;

    private readonly PlayerVillage village = new();

    private VillageLife life = null!;
    private PageComponent page = null!;
    private ButtonComponent settings = null!, gallery = null!, quit = null!, library = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        WindowObject content = new MenuComponents(pictures);
        if (ChosenServer.address is { } server)
        {
            // In the margin below the player's name, where it needs no space of its own. Pages that scroll there cover it.
            var place = ui.Text(default, TextRole.Gauge).Align(Align.Start, Align.Start).Margin((PlaceIndent, -PlaceHeight, 0, 0));
            place.maxLines = 1;
            place.SetText("Server|At", ChosenServer.Describe(server));
            content = ui.Stack(place, content);
        }
        page = ui.Page(default, content).Land(village)
            .Back(new ProfileButtonComponent()).Corner(new NotificationsButtonComponent()).Corner(new ResourcesPanelModule())
            .Corner(new FriendsButtonComponent())
            .Corner(gallery = ui.Button("Start|Gallery")).Corner(new ChatButtonComponent()).Corner(new NewsButtonComponent())
            .Corner(library = ui.Sign("icon/book", "Library|Title"))
            .Corner(settings = ui.Sign("icon/gear", "Settings|Title")).Corner(quit = ui.Sign("icon/close", "Menu|Quit"));
        life = ui.Module(new VillageLife(village));
    }
}
