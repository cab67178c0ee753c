using KX.Content;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace Stage.Windows;

// Scroll views, lists, tabs, cards and progress bars.
public sealed partial class UiBuilder
{
    /// <summary>Scrolls vertically if there is too little space.</summary>
    public ScrollComponent Scroll(params WindowObject[] parts) => new ScrollComponent(Content(parts)).Grow();

    /// <summary>A sheet in the middle of the free space. If there are too many rows, they scroll within it.</summary>
    public Group Sheet(float widest, params WindowObject[] rows)
        => Stack(Panel(new ScrollComponent(Content(rows)) { shrinksToFit = true }.Grow()).Align(Align.Stretch, Align.Center)).MaxWidth(widest).Grow();

    /// <summary>A row that scrolls horizontally.</summary>
    public ScrollComponent ScrollAcross(params WindowObject[] parts) => new(Row(parts), horizontal: true, vertical: false);

    /// <summary>Parts made from a template, in as many columns as fit.</summary>
    public ListComponent Tiles(float cellWidth, Func<WindowComponent> template)
        => new() { template = template, layout = new GridLayout(cellWidth, Theme.gap) };

    /// <summary>Like <see cref="Tiles"/>, but the parts get larger if there is free space.</summary>
    public ListComponent Cards(float narrowest, Func<WindowComponent> template)
        => new() { template = template, layout = new GridLayout(narrowest, Theme.gap) { fillsPlace = true } };

    /// <summary>For thousands of rows.</summary>
    public ListViewComponent ListView(Func<WindowComponent> template) => new ListViewComponent { template = template }.Grow();

    public CarouselComponent Carousel(float itemWidth) => new() { itemWidth = itemWidth };

    public TabsComponent Tabs() => new();

    /// <summary>Slots between which things can be dragged.</summary>
    public ListComponent Slots(int count)
    {
        var slots = Tiles(Theme.slotSize, () => new ItemSlotComponent());
        slots.Fill<ItemSlotComponent>(count, (_, _) => { });
        return slots;
    }

    public ProgressComponent Progress() => new();

    /// <summary>A card that works as a button, with a picture, a title and other parts.</summary>
    public ButtonComponent Card(PictureId picture, LocalizationKey title, params WindowObject[] parts)
    {
        var card = new ButtonComponent { kind = ButtonKind.Card, layout = LineLayout.Column(Theme.smallGap), padding = (16, 16, 16, 24) };
        card.Add(Image(picture).Grow().MinHeight(Theme.cardPicture).Align(Align.Stretch));
        var caption = Text(title, TextRole.Heading);
        caption.textAlign = Drawing.TextAlign.Center;
        card.Add(caption);
        return Fill(card, parts);
    }
}
