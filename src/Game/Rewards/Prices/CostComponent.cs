using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A price with all its parts. What the player doesn't have enough of is red. Nothing to pay, nothing to see.</summary>
public sealed class CostComponent : WindowComponent
{
    private readonly TextComponent before = new() { role = TextRole.Strong, maxLines = 1, bestFit = true, isCrossedOut = true };
    private readonly TextComponent saving = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ListComponent parts = new()
    {
        template = () => new PricePartComponent(), layout = new LineLayout(false, Theme.smallGap, Align.Center),
    };

    private PricePart[] price = [];

    public CostComponent()
    {
        layout = new LineLayout(false, Theme.smallGap, Align.Center);
        foreach (var part in new WindowComponent[] { before, parts, saving }) Add(part.Align(Align.Center));
        SetInfo([]);
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.HeroesChanged, CallbackEventType.ForgeChanged);
    }

    /// <param name="oldCost">What it has cost before, if it is cheaper now.</param>
    public void SetInfo(CostTO[] cost, CostTO[]? oldCost = null)
    {
        price = PricePart.Of(cost);
        active = price.Length > 0;
        ShowSaving(PricePart.Of(oldCost ?? []));
        Refresh();
    }

    /// <summary>Prices of several parts are lowered in the first one.</summary>
    private void ShowSaving(PricePart[] old)
    {
        var (now, then) = (price.FirstOrDefault(), old.FirstOrDefault());
        before.active = saving.active = now.count > 0 && then == now with { count = then.count } && then.count > now.count;
        if (!before.active) return;
        before.SetValue(then.count);
        saving.SetValue(100L * (then.count - now.count) / then.count, "−{0}%");
    }

    private void Refresh()
    {
        var player = SocialUtils.player;
        parts.Fill<PricePartComponent>(price.Length, (part, index)
            => part.SetInfo(price[index], player.GetResourceValue(price[index].type, price[index].customId) >= price[index].count));
    }
}
