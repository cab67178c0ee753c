using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A price with all its parts. Parts that the player can't afford are red. Hidden if there is nothing to pay.</summary>
public sealed class CostComponent : WindowComponent
{
    /// <summary>The format of a discount in percent.</summary>
    public const string Saving = "−{0}%";

    private readonly TextComponent before = new() { role = TextRole.Strong, maxLines = 1, bestFit = true, isCrossedOut = true };
    private readonly TextComponent saving = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ListComponent parts = new() { template = () => new PricePartComponent(), layout = LineLayout.Row(Theme.smallGap, Align.Center) };

    private PricePart[] price = [];

    public CostComponent()
    {
        layout = LineLayout.Row(Theme.smallGap, Align.Center);
        foreach (var part in new WindowComponent[] { before, parts, saving }) Add(part.Align(Align.Center));
        SetInfo([]);
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.HeroesChanged, CallbackEventType.ForgeChanged);
    }

    /// <param name="oldCost">The usual price, if it is higher.</param>
    public void SetInfo(CostTO[] cost, CostTO[]? oldCost = null)
    {
        price = Order(cost);
        active = price.Length > 0;
        var saved = FindSaving(cost, oldCost);
        before.active = saving.active = saved > 0;
        if (before.active) before.SetValue(PricePart.Of(oldCost!)[0].count);
        saving.SetValue(saved, Saving);
        Refresh();
    }

    /// <summary>The discount in percent; 0 if there is none, or if the player is new. Only one resource of each price is compared.</summary>
    public static int FindSaving(CostTO[] cost, CostTO[]? oldCost)
    {
        if (!SocialUtils.player.knowsOffers) return 0;
        var (now, then) = (Order(cost).FirstOrDefault(), PricePart.Of(oldCost ?? []).FirstOrDefault());
        return now.count > 0 && then == now with { count = then.count } && then.count > now.count
            ? (int)(100L * (then.count - now.count) / then.count) : 0;
    }

    /// <summary>Puts gold last, so that rarer currencies come first.</summary>
    private static PricePart[] Order(CostTO[] cost) => [.. PricePart.Of(cost).OrderBy(part => part.type == GiftType.Gold)];

    private void Refresh()
    {
        var player = SocialUtils.player;
        parts.Fill<PricePartComponent>(price.Length, (part, index)
            => part.SetInfo(price[index], player.GetResourceValue(price[index].type, price[index].customId) >= price[index].count));
    }
}

/// <summary>One part of a price: a picture and a number.</summary>
internal sealed class PricePartComponent : WindowComponent
{
    private const float IconSize = 30, MarkSize = 17;

    private readonly ImageComponent icon = new(), mark = new();
    private readonly TextComponent amount = new() { role = TextRole.Button, maxLines = 1, bestFit = true };

    public PricePartComponent()
    {
        layout = LineLayout.Row(4);
        Add(icon.Size(IconSize, IconSize).Align(Align.Center));
        icon.Add(mark.Size(MarkSize, MarkSize).Align(Align.End, Align.End).Margin((0, 0, -4, -4)));
        Add(amount.Align(Align.Center));
    }

    public void SetInfo(PricePart price, bool isAffordable)
    {
        // The icon doesn't depend on the amount: a pot of gems wouldn't match the icon of the gem counter.
        var resource = GameResourcesManager.Get(price.customId, price.type);
        icon.picture = resource.GetIcon(Database.IconSize.Small);
        mark.picture = resource.GetMark();
        purpose = resource.DescribeWithName;
        amount.SetValue(price.count);
        amount.color = isAffordable ? null : Theme.tooExpensive;
    }
}
