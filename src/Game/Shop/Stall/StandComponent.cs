using KX;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Shop;

/// <summary>
/// The stall itself: its keeper, and the counter on which the goods move along under an awning.
/// </summary>
internal sealed class StandComponent : BoothComponent
{
    private const float Sunk = 10, SackHeight = 112;

    private readonly StandingImageComponent sacks = new() { picture = "market/sacks" };

    public StandComponent(WindowObject goods) : base(goods, KeeperComponent.Width + Post)
    {
        AddBehind(keeper.Width(KeeperComponent.Width).Align(Align.Start, Align.Stretch));
        Add(sacks.Size(KeeperComponent.Width - Theme.gap, SackHeight).Align(Align.Start, Align.End)
            .Margin((Post + Theme.smallGap, 0, 0, Theme.smallGap)));
    }

    public KeeperComponent keeper { get; } = new();

    /// <summary>In a low window the keeper makes himself small.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        keeper.Margin((Post, AwningHeight, 0, counterHeight - Sunk));
        return base.Measure(available);
    }

    /// <summary>In the colours of the leader's people.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        colors = colors with { first = HeroesManager.instance.leader.race!.uiColor };
    }
}
