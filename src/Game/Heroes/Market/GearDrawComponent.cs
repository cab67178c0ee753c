using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Shop;

namespace VL2.Heroes;

/// <summary>The parcels of a gear draw in the shop. A press shows the chance of each rarity.</summary>
internal sealed class GearDrawComponent : ButtonComponent
{
    private const float MinSize = 80, Largest = 168, SignSize = 34;

    private readonly StandingImageComponent[] pile = [new(), new(), new()];
    private readonly ImageComponent sign = new() { picture = "icon/info" };
    private readonly TextComponent amount = new() { role = TextRole.Title, maxLines = 1 };

    public GearDrawComponent()
    {
        kind = ButtonKind.Bare;
        layout = StackLayout.instance;
        padding = 0;
        foreach (var parcel in pile) Add(parcel).picture = "gear/parcel";
        Add(sign);
        Add(amount.Align(Align.End, Align.End));
        SetCallback(() => Tips.Explain(this, new GearChancesComponent(HeroInventoryManager.drawPercents)));
    }

    public void SetInfo(int count)
    {
        pile[0].active = count > 1;
        pile[1].active = count > 1;
        amount.active = count > 1;
        amount.SetValue($"x{count}");
    }

    public override KX.Vector2 Measure(KX.Vector2 available) => new(MinSize, MinSize);

    /// <summary>Arranges a single large parcel, or three smaller ones as a pile.</summary>
    protected override void ArrangeParts()
    {
        base.ArrangeParts();
        var side = MathF.Min(Largest, MathF.Min(size.x, size.y));
        var (left, bottom) = ((size.x - side) / 2, size.y);
        sign.Arrange(new(left + side - SignSize, bottom - side, SignSize, SignSize));
        if (!amount.active) pile[2].Arrange(new(left, bottom - side, side, side));
        else
        {
            var part = side * 0.62f;
            pile[0].Arrange(new(left, bottom - part, part, part));
            pile[1].Arrange(new(left + side - part, bottom - part, part, part));
            pile[2].Arrange(new(left + (side - part) / 2, bottom - side, part, part));
        }
    }
}
