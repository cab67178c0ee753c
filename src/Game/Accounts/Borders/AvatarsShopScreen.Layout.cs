using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;

namespace VL2.Accounts;

public sealed partial class AvatarsShopScreen
{
    private const float NarrowestColumn = 360, LeastShelves = 260;

    private readonly ProfileAvatarComponent portrait = new();
    private readonly TextComponent caption = new() { role = TextRole.Heading, textAlign = TextAlign.Center },
        way = new() { role = TextRole.Body, textAlign = TextAlign.Center };
    private readonly CostButtonComponent buyButton = new() { kind = ButtonKind.Next };
    private ButtonComponent wearButton = null!;
    private Group own = null!, sold = null!, won = null!;

    protected override void BuildLayout(Ui ui)
    {
        wearButton = ui.NextButton("Borders|Wear");
        var mirror = ui.Panel(portrait.Grow().MinHeight(Theme.cardPicture), caption, way,
            ui.Stack(wearButton, buyButton.Align(Align.Center)).MinHeight(Theme.buttonHeight));
        var shelves = ui.Column(own = Shelf(ui, "Borders|Own"), sold = Shelf(ui, "Borders|Sold"), won = Shelf(ui, "Borders|Won"));
        var wall = ui.Panel(new ScrollComponent(shelves) { mostWanted = LeastShelves }.Grow()).Padding(Theme.gap).Grow();
        ui.Page("Borders|Title", ui.Columns(NarrowestColumn, mirror, wall))
            .Back(new BackButtonComponent()).Corner(new ResourcesPanelModule(ResourceType.Gems));
    }

    private static Group Shelf(Ui ui, LocalizationKey title)
        => ui.Column(ui.Text(title, TextRole.Heading), new ListComponent
        {
            template = () => new BorderItemComponent(), layout = new GridLayout(BorderItemComponent.Size, Theme.smallGap),
        });
}
