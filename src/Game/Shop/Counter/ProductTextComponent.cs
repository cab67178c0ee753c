using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;

namespace VL2.Shop;

/// <summary>The text below a product, such as its name.</summary>
internal sealed class ProductTextComponent : WindowComponent
{
    private const float Height = 54, LowHeight = 28, BarHeight = 27;

    private readonly TextComponent title = MakeLine<TextComponent>(), note = MakeLine<TextComponent>(), left = MakeLine<TextComponent>();
    private readonly CountdownComponent more = MakeLine<CountdownComponent>();
    private readonly OwnedCopiesComponent ownedCopies = new();
    private readonly ProductItemComponent productItem;

    /// <param name="productItem">The product above the text. It must be arranged first.</param>
    public ProductTextComponent(ProductItemComponent productItem)
    {
        this.productItem = productItem;
        layout = LineLayout.Column(0, Align.Center);
        foreach (var line in (WindowObject[])[title, ownedCopies.MinHeight(BarHeight), note, left, more]) Add(line);
    }

    /// <summary>The height of the text. It is the same for all products in a row, so that their goods are aligned.</summary>
    public static float height => WindowSystem.isScreenLow ? LowHeight : Height;

    public bool isAlone { get; set; }

    public void SetInfo(Product product, string name, CargoTO? toCollect)
    {
        title.SetValue(name);
        note.active = product.note != null;
        product.note?.Invoke(note);
        left.active = product.countLeft > 0 && !product.isSold;
        left.SetText("Shop|CountLeft", product.countLeft);
        more.active = product.secondsUntilMore != null;
        if (product.secondsUntilMore != null) more.SetTime(product.secondsUntilMore, "Event|MoreIn");
        ownedCopies.active = ownedCopies.SetInfo(toCollect);
        ShowTitle();
    }

    public override Vector2 Measure(Vector2 available)
    {
        ShowTitle();
        var wanted = base.Measure(available);
        return wanted with { y = isAlone ? wanted.y + Theme.smallGap : height };
    }

    protected override void ArrangeParts()
    {
        ShowTitle();
        base.ArrangeParts();
    }

    /// <summary>
    /// Shows the title if there is room and the product doesn't show its name itself. In a low window, the other lines have priority.
    /// </summary>
    private void ShowTitle()
    {
        var hasRoom = !WindowSystem.isScreenLow || !(ownedCopies.active || note.active || left.active || more.active);
        title.active = hasRoom && title.text != "" && !productItem.showsName;
    }

    private static T MakeLine<T>() where T : TextComponent, new()
        => new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
}

/// <summary>Shows how many copies of a card or souls of a hero the player has, and how many the next level needs.</summary>
internal sealed class OwnedCopiesComponent : ProgressComponent
{
    private readonly ResourceTargetHandler target = new();
    private int needed;
    private int? shown;

    public OwnedCopiesComponent()
    {
        label.role = TextRole.Badge;
        label.Add(target);
        WhileShown(() => Counters.Changed += OnLanded, () => Counters.Changed -= OnLanded);
    }

    /// <returns>Whether the thing counts towards a level.</returns>
    public bool SetInfo(CargoTO? cargo)
    {
        needed = cargo == null ? 0 : FindNeeded((GiftType)cargo.type, CraftManager.GetGiftId(cargo));
        var item = needed == 0 ? default : CraftManager.GetCounter(cargo!);
        if (item != target.item)
        {
            target.item = item;
            shown = null;
        }
        if (needed > 0) Refresh();
        return needed > 0;
    }

    private static int FindNeeded(GiftType type, int id) => id == 0 ? 0 : type switch
    {
        GiftType.Card => SocialUtils.player.skills.GetSkillById(id)?.nextLevel?.cards ?? 0,
        GiftType.Soul => SocialUtils.player.GetHeroItem(id)?.soulsMax ?? 0,
        _ => 0,
    };

    private void OnLanded(ResourceEffectItem item, int amount)
    {
        if (needed > 0 && (amount == 0 || target.Takes(item))) Refresh();
    }

    private void Refresh()
    {
        if (Counters.areHeld && shown != null) return; // the balance may already include resources that are yet to fly here
        var count = target.item.balance - Counters.GetHeld(target.item);
        label.SetValue(count, TextComponent.Share, countUp: shown != null && shown != count, needed);
        color = count >= needed ? Theme.good : Theme.accent;
        if (shown == null) SetValue((float)count / needed);
        else AnimateTo((float)count / needed);
        shown = count;
    }
}
