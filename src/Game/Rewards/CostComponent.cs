using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Accounts;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Rewards;

/// <summary>A price with all its parts. What the player doesn't have enough of is red.</summary>
public sealed class CostComponent : WindowComponent
{
    private const float IconSize = 30;

    private readonly ListComponent parts = new() { template = () => new Part(), layout = new LineLayout(false, Theme.smallGap, Stage.Windows.Align.Center) };

    public CostComponent() => Add(parts);

    public void SetInfo(params CostTO[] cost)
    {
        var resources = new CostResources(cost).ToArray();
        var player = SocialUtils.GetActive().GetLocalProfile(0);
        parts.Fill<Part>(resources.Length, (part, index) => part.Show(resources[index], player.resources.AreAllGreaterOrEqualsThan(resources[index])));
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

        public void Show(CostResources price, bool isAffordable)
        {
            icon.picture = CurrencyInfo.Find(price.ToFirstCurrency().clientId)?.iconResource ?? default(PictureId);
            amount.SetValue(price.GetFirstValue());
            amount.color = isAffordable ? null : Theme.tooDear;
        }
    }
}
