using KX.Content;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Rewards;
using VL2.Views;

namespace VL2.Shop;

/// <summary>Whoever keeps the stall. He looks at what the player looks at, and is pleased when they buy something.</summary>
internal sealed class KeeperComponent : WindowComponent
{
    public const float Width = 190;

    /// <summary>In less height there is room for him, but not for his words.</summary>
    private const float Roomy = 240;

    private readonly HeroFigure figure = new() { picture = "villager/trader" };
    private readonly TextComponent words = new() { role = TextRole.Small, textAlign = TextAlign.Center };
    private readonly PanelComponent speech = new() { padding = (12, 8, 12, 12) };

    public KeeperComponent()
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

    /// <summary>What he says comes first, and he takes the room below it.</summary>
    protected override void ArrangeParts()
    {
        var height = speech.active ? speech.Measure(new(size.x, float.PositiveInfinity)).y : 0;
        var side = MathF.Min(size.x, size.y - height);
        speech.Arrange(new(0, size.y - side - height, size.x, height));
        figure.Arrange(new((size.x - side) / 2, size.y - side, side, side));
    }

    /// <summary>He follows the pointer by himself, and here also what is selected with keys or a gamepad.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        speech.active = size.y >= Roomy;
        figure.interest = LastDevice.isSelecting && WindowInput.Selected is { } selected ? figure.FindWay(selected.placeOnStage.center) : null;
    }

    private void OnBought()
    {
        figure.Rejoice();
        Say("Shop|SayBought");
    }
}
