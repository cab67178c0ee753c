using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Lists the chance of each rarity for random gear.</summary>
public sealed class GearChancesComponent : WindowComponent
{
    private const float Width = 260, DotSize = 20, DotRadius = 6;

    /// <param name="percents">The chances in percent, with the rarity as the index. Rarities with a chance of 0 aren't shown.</param>
    public GearChancesComponent(float[] percents)
    {
        layout = LineLayout.Column(Theme.smallGap);
        this.MinWidth(Width);
        Add(new TextComponent { role = TextRole.Strong }).SetText("Gear|Chances");
        foreach (var (rarity, percent) in percents.Index())
            if (percent > 0) Add(MakeLine((HeroInventoryItemRarity)rarity, percent));
    }

    private static Group MakeLine(HeroInventoryItemRarity rarity, float percent)
    {
        var line = new Group { layout = LineLayout.Row(Theme.smallGap, Align.Center) };
        line.Add(new RarityDot(rarity).Size(DotSize, DotSize));
        line.Add(new TextComponent()).Grow().SetText($"Rarity|{rarity}");
        line.Add(new TextComponent { role = TextRole.Strong, textAlign = TextAlign.Right })
            .SetValue(percent, "{0:0.##}%");
        return line;
    }

    private sealed class RarityDot(HeroInventoryItemRarity rarity) : WindowComponent
    {
        protected override void Draw(Painter painter) => painter.Fill(rect, GearPictureComponent.GetColor(rarity), DotRadius);
    }
}
