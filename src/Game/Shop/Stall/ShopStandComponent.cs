using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Shop;

/// <summary>The stall, with its keeper and the counter on which the goods scroll.</summary>
internal sealed class ShopStandComponent : BoothComponent
{
    private const float Sunk = 10, SackHeight = 112;

    private readonly StandingImageComponent sacks = new() { picture = "market/sacks" };

    public ShopStandComponent(WindowObject goods) : base(goods, ShopkeeperComponent.Width + Post)
    {
        AddBehind(keeper.Width(ShopkeeperComponent.Width).Align(Align.Start, Align.Stretch));
        Add(sacks.Size(ShopkeeperComponent.Width - Theme.gap, SackHeight).Align(Align.Start, Align.End)
            .Margin((Post + Theme.smallGap, 0, 0, Theme.smallGap)));
    }

    public ShopkeeperComponent keeper { get; } = new();

    /// <summary>Gives the keeper the room above the counter, whose height depends on the window.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        keeper.Margin((Post, AwningHeight, 0, counterHeight - Sunk));
        return base.Measure(available);
    }

    /// <summary>Gives the awning the colour of the leader's people.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        colors = colors with { first = HeroesManager.instance.leader.race!.uiColor };
    }
}

/// <summary>The keeper of the stall. He looks at what the player points at, and rejoices after a purchase.</summary>
internal sealed class ShopkeeperComponent : WindowComponent
{
    public const float Width = 190;

    /// <summary>The minimum height with room for the speech bubble.</summary>
    private const float Roomy = 240;

    private readonly HeroFigure figure = new() { picture = "villager/trader" };
    private readonly TextComponent words = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly PanelComponent speech = new() { padding = (12, 8, 12, 12) };

    public ShopkeeperComponent()
    {
        speech.Add(words);
        Add(speech);
        Add(figure);
        WhileShown(() => PurchasesManager.Bought += OnBought, () => PurchasesManager.Bought -= OnBought);
    }

    public void Say(LocalizationKey text)
    {
        words.SetText(text);
        speech.motion.Appear();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        figure.Greet();
    }

    /// <summary>Gives the speech bubble the room that it needs, and the figure the rest.</summary>
    protected override void ArrangeParts()
    {
        var height = speech.active ? speech.Measure(new(size.x, float.PositiveInfinity)).y : 0;
        var side = MathF.Min(size.x, size.y - height);
        speech.Arrange(new(0, size.y - side - height, size.x, height));
        figure.Arrange(new((size.x - side) / 2, size.y - side, side, side));
    }

    /// <summary>
    /// Hides the speech bubble if there is too little room, and lets the keeper look at the component selected with keys or a gamepad.
    /// </summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        speech.active = size.y >= Roomy;
        figure.interest = LastInputDevice.isSelecting && WindowInput.Selected is { } selected ? figure.FindWay(selected.placeOnStage.center) : null;
    }

    private void OnBought()
    {
        figure.Rejoice();
        Say("Shop|SayBought");
    }
}
