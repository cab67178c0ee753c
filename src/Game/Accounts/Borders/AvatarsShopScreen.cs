using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Accounts;

/// <summary>Shows all borders for portraits. The player can preview each border, and see its price or how to get it.</summary>
public sealed class AvatarsShopScreen : Container
{
    private const float MinColumnWidth = 360, LeastShelves = 260;

    private readonly ProfileAvatarComponent portrait = new();
    private readonly TextComponent caption = new() { role = TextRole.Heading, textAlign = TextAlign.Center },
        way = new() { role = TextRole.Body, textAlign = TextAlign.Center };
    private readonly CostButtonComponent buyButton = new() { kind = ButtonKind.Next };
    private AvatarBorderInfo selected = AvatarsManager.GetBorder(SocialUtils.player.avatarBorderIndex)!;
    private ButtonComponent wearButton = null!;
    private Group own = null!, sold = null!, won = null!;

    /// <summary>Whether there are more borders than the player's own. New players don't see others before the market has them.</summary>
    public static bool isOpen => profile.Knows(FeatureId.Season);

    private static LocalProfile profile => SocialUtils.player;

    /// <param name="selected">The border to preview first.</param>
    public void OnParametersPass(AvatarBorderInfo selected) => this.selected = selected;

    public override WindowObject? GetNavigationDefault() => FindInChildren<BorderItemComponent>();

    public override void OnInit()
    {
        base.OnInit();
        wearButton.SetCallback(() => BorderGoods.Wear(selected));
        buyButton.SetCallback(() => BorderGoods.Find(selected)?.Buy(buyButton));
        this.Follow(Refresh, AvatarChanged, AvatarBorderChanged, ShopChanged);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        wearButton = ui.NextButton("Borders|Wear");
        var mirror = ui.Panel(portrait.Grow().MinHeight(Theme.cardPicture), caption, way,
            ui.Stack(wearButton, buyButton.Align(Align.Center)).MinHeight(Theme.buttonHeight));
        var shelves = ui.Column(own = Shelf(ui, "Borders|Own"), sold = Shelf(ui, "Borders|Sold"), won = Shelf(ui, "Borders|Won"));
        var wall = ui.Panel(new ScrollComponent(shelves) { maxPreferredHeight = LeastShelves }.Grow()).Padding(Theme.gap).Grow();
        ui.Page("Borders|Title", ui.Columns(MinColumnWidth, mirror, wall))
            .Back(new BackButtonComponent()).Corner(new ResourcesPanelModule(ResourceType.Gems));
    }

    private static Group Shelf(UiBuilder ui, LocalizationKey title)
        => ui.Column(ui.Text(title, TextRole.Heading), new ListComponent
        {
            template = () => new BorderItemComponent(), layout = new GridLayout(BorderItemComponent.Size, Theme.smallGap),
        });

    private void Refresh()
    {
        var all = DatabaseManager.GetFiltered<AvatarBorderInfo>().OrderBy(border => border.clientId).ToLookup(FindShelf);
        Fill(own, all[own]);
        Fill(sold, all[sold]);
        Fill(won, all[won]);
        ShowSelected();
    }

    private Group FindShelf(AvatarBorderInfo border)
        => profile.availableAvatarBorders.Contains(border.clientId) ? own : BorderGoods.Find(border) != null ? sold : won;

    private void Fill(Group shelf, IEnumerable<AvatarBorderInfo> borders)
    {
        AvatarBorderInfo[] shown = [.. borders];
        shelf.active = shown.Length > 0;
        shelf.FindInChildren<ListComponent>()!.Fill<BorderItemComponent>(shown.Length, (item, index) =>
        {
            var border = shown[index];
            CostTO[] price = shelf == sold ? BorderGoods.Find(border)!.price : [];
            item.SetInfo(border, price, border.clientId == profile.avatarBorderIndex, border == selected);
            item.SetCallback(() => Select(border));
        });
    }

    private void Select(AvatarBorderInfo border)
    {
        selected = border;
        Refresh();
        portrait.motion.Hop();
    }

    private void ShowSelected()
    {
        var (shelf, isWorn) = (FindShelf(selected), selected.clientId == profile.avatarBorderIndex);
        portrait.SetInfo(profile.avatarIndex, selected.clientId, profile.sharedData.customIcon);
        caption.SetText(selected.title);
        way.SetText(isWorn ? "Borders|Worn" : shelf == won ? selected.wayToWin : default);
        wearButton.SetVisible(shelf == own && !isWorn);
        buyButton.SetVisible(shelf == sold);
        if (BorderGoods.Find(selected) is not { } product) return;
        buyButton.SetInfo(product.price, product.oldPrice);
        buyButton.goods = product.content;
    }
}
