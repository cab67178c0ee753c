using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace VL2.Rewards;

/// <summary>A price with all its parts. What the player doesn't have enough of is red. Nothing to pay, nothing to see.</summary>
public sealed class CostComponent : WindowComponent
{
    private const float IconSize = 30;

    private readonly TextComponent before = new() { role = TextRole.Strong, isCrossedOut = true }, saving = new() { role = TextRole.Strong };
    private readonly ListComponent parts = new() { template = () => new Part(), layout = new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center) };

    private PricePart[] price = [];

    public CostComponent()
    {
        layout = new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center);
        foreach (var part in new WindowComponent[] { before, parts, saving }) Add(part.Align(Stage.Windows.Align.Center));
        SetInfo([]);
        this.Follow(Refresh, CallbackEventType.ResourcesChanged, CallbackEventType.HeroesChanged);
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
        before.active = saving.active = now.count > 0 && then.count > now.count && (then.type, then.customId) == (now.type, now.customId);
        if (!before.active) return;
        before.SetValue(then.count);
        saving.SetValue(100L * (then.count - now.count) / then.count, "−{0}%");
    }

    private void Refresh()
    {
        var player = SocialUtils.GetActive().GetLocalProfile(0);
        parts.Fill<Part>(price.Length, (part, index)
            => part.Show(price[index], player.GetResourceValue(price[index].type, price[index].customId) >= price[index].count));
    }

    private sealed class Part : WindowComponent
    {
        private readonly ImageComponent icon = new();
        private readonly TextComponent amount = new() { role = TextRole.Button };

        public Part()
        {
            layout = new LineLayout(false, 4);
            Add(icon.Size(IconSize, IconSize).Align(Stage.Windows.Align.Center));
            Add(amount.Align(Stage.Windows.Align.Center));
        }

        public void Show(PricePart price, bool isAffordable)
        {
            icon.picture = FindPicture(price);
            amount.SetValue(price.count);
            amount.color = isAffordable ? null : Theme.tooDear;
        }

        private static PictureId FindPicture(PricePart price) => price.type switch
        {
            Type.Soul => HeroesManager.GetInfo(price.customId)?.GetIconResource(Database.IconSize.Small) ?? default(PictureId),
            Type.HeroSkillPoints => "icon/star",
            _ => CurrencyInfo.Find(price.type)?.iconResource ?? default(PictureId),
        };
    }
}
