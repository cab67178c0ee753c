using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.UI.Wheel;
using static VL2.ServerApi.RouletteLiveActivityContentItem;

namespace VL2.Rewards;

/// <summary>Shows prizes on a wheel.</summary>
internal static class PrizeWheel
{
    /// <returns>The colours of the fields, in the order of the prizes.</returns>
    public static Color[] SetPrizes(this TurningWheelComponent wheel, RouletteRewardTO[] prizes)
        => wheel.SetInfo(Array.ConvertAll(prizes, prize => (GameResourcesManager.Get(prize.cargo!).GetIcon(IconSize.Large), prize.chance)));
}

/// <summary>A prize of the wheel in the colour of its field, with its chance.</summary>
internal sealed class ChanceComponent : WindowComponent
{
    public const float Width = 70;

    private readonly RewardItemComponent reward = new(58);
    private readonly TextComponent chance = new() { role = TextRole.Badge, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private Color color;

    public ChanceComponent()
    {
        layout = LineLayout.Column(0);
        padding = (4, 4, 4, 2);
        Add(reward);
        Add(chance);
    }

    public bool isSeldom { get; private set; }

    /// <param name="onPress">Called when the prize is pressed; null to show its explanation.</param>
    public void SetInfo(RouletteRewardTO field, Color color, RewardState state = RewardState.Shown, Action? onPress = null)
    {
        this.color = color;
        isSeldom = WheelColors.IsSeldom(field.chance);
        reward.SetInfo(field.cargo!, state);
        if (onPress != null) reward.SetCallback(onPress);
        chance.SetValue(field.chance, field.chance > 0 ? "{0:0.#%}" : "–");
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(rect, color, Theme.slotRadius);
        painter.Stroke(rect, Theme.outline, 2, Theme.slotRadius);
    }
}
