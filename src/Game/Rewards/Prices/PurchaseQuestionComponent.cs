using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Asks for confirmation of a purchase, with the goods, the price on the button and the remaining balance.</summary>
internal sealed class PurchaseQuestionComponent : WindowComponent, IConfirmationPopup
{
    /// <summary>The prices in gold and gems from which a purchase is always expensive.</summary>
    private const int DearGold = 1000, DearGems = 40;

    /// <summary>The lowest price in gems that can count as expensive.</summary>
    private const int DearForFew = 10;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Shop|Question", buttonOk = "Shop|Buy", buttonCancel = "Common|Cancel",
    };

    private readonly CostTO[] cost;

    private PurchaseQuestionComponent(CargoTO[] content, CostTO[] cost, LocalizationKey name)
    {
        this.cost = cost;
        layout = LineLayout.Column(Theme.gap, Align.Center);
        if (!name.IsNone()) Add(new TextComponent { role = TextRole.Strong }).SetText(name);
        var things = Add(new ListComponent { template = () => new RewardItemComponent(hasCaption: true), layout = new FlowLayout(Theme.smallGap) });
        things.Fill<RewardItemComponent>(content.Length, (item, index) => item.SetInfo(content[index]));
        AddCounters();
    }

    private static int dearGems => int.Clamp(SocialUtils.player.resources.gems / 3, DearForFew, DearGems);

    /// <summary>
    /// Whether a purchase must be confirmed, because the price is high, or because the button appeared under the pointer just before the press.
    /// </summary>
    public static bool IsWorthwhile(CostTO[] cost) => PricePart.Of(cost).Any(part => !WindowInput.isPressIntended
        || part.count >= part.type switch { GiftType.Gold => DearGold, GiftType.Gems => dearGems, _ => int.MaxValue });

    /// <param name="onEnd">Called once with whether the player wants to buy.</param>
    /// <param name="name">The name of what is sold, if it can't be shown as a reward.</param>
    public static void Ask(CargoTO[] content, CostTO[] cost, Action<bool> onEnd, LocalizationKey name = default)
        => WindowSystem.Show<ConfirmationPopupScreen>(popup
            => popup.OnParametersPass(question, () => onEnd(true), () => onEnd(false), new PurchaseQuestionComponent(content, cost, name)));

    public void SetInfo(ButtonComponent accept)
    {
        var price = new CostComponent();
        price.SetInfo(cost);
        accept.Add(price.Align(Align.Center));
    }

    private void AddCounters()
    {
        var line = Add(new Group { layout = LineLayout.Row(Theme.smallGap, Align.Center) });
        line.Add(new TextComponent { role = TextRole.Small }.Align(Align.Center)).SetText("Shop|Left");
        foreach (var part in PricePart.Of(cost))
        {
            var counter = line.Add(new PricePartComponent());
            counter.SetInfo(part with { count = SocialUtils.player.GetResourceValue(part.type, part.customId) - part.count }, isAffordable: true);
        }
    }
}
