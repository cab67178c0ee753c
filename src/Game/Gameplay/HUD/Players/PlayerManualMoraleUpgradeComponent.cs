using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>Sells bonuses for the player's morale points. Each purchase raises the price of the next bonus of its kind.</summary>
internal sealed class PlayerManualMoraleUpgradeComponent : WoodenPanelComponent
{
    private const float Gap = 12, LowGap = 2;

    private readonly PlayerInput playerInput;
    private readonly Player player;
    private readonly TextComponent currentValue = new() { role = TextRole.Button };
    private readonly ButtonComponent[] upgrades;
    private readonly List<TextComponent> names = [];
    private int shownPoints = -1;

    public PlayerManualMoraleUpgradeComponent(PlayerInput playerInput)
    {
        (this.playerInput, player) = (playerInput, playerInput.player);
        layout = LineLayout.Column(Gap);
        var savings = Add(new Group { layout = LineLayout.Row(4) }).Align(Align.Center);
        savings.Add(new ImageComponent { picture = "morale/star" }.Size(28, 28).Align(Align.Center));
        savings.Add(currentValue.Align(Align.Center));
        upgrades = [.. Enum.GetValues<ManualMoraleParameterType>().Select(type => CreateButton(type))];
    }

    /// <summary>Buys a bonus. Called for the keys and buttons that select cards in other battles.</summary>
    /// <returns>Whether there is a bonus with this number.</returns>
    public bool Press(int number)
    {
        if (number >= upgrades.Length) return false;
        upgrades[number].OnClick();
        return true;
    }

    /// <summary>Hides the names of the bonuses in a low window, which has room only for their pictures.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        foreach (var name in names) name.active = !WindowSystem.isScreenLow;
        layout = LineLayout.Column(WindowSystem.isScreenLow ? LowGap : Gap);
        return base.Measure(available);
    }

    /// <summary>Draws the gamepad button that players must hold to buy a bonus. It is at the edge of the panel.</summary>
    protected override void DrawOver(Painter painter)
    {
        HoldButtonPrompt.Draw(painter, playerInput, Hotkeys.skillActions[0], FindEdge(upgrades[0]), FindEdge(upgrades[^1]));

        Vector2 FindEdge(ButtonComponent button) => new(size.x - 3, button.parent!.position.y + button.position.y + button.size.y / 2);
    }

    /// <summary>Updates the prices only when the points have changed. Prices change only with a purchase, which always costs points.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var points = (int)player.values.manualMorale.points;
        if (points == shownPoints) return;
        shownPoints = points;
        currentValue.SetValue(points);
        for (var type = 0; type < upgrades.Length; type++)
        {
            var cost = player.manualMorale.GetManualMoraleCost((ManualMoraleParameterType)type);
            upgrades[type].SetValue($"{cost}");
            upgrades[type].SetEnabledState(points >= cost);
        }
    }

    private ButtonComponent CreateButton(ManualMoraleParameterType type)
    {
        var offer = Add(new Group { layout = LineLayout.Column(-4) }); // the name is closer to its own button than to the next one
        var button = offer.AddPart(new ButtonComponent { skipsNavigation = true, padding = (6, 2, 8, 10) }.Size(92, 42).Align(Align.Center));
        button.box.minimum = new(92, 42);
        button.SetIcon(PlayerManualMoraleComponent.icons[(int)type]);
        button.icon.Size(28, 28);
        button.SetCallback(() => player.UpgradeManualMorale(type));
        button.explainDisabled = () => Tips.Explain(button, "ManualMorale|TooFew");
        button.Add(new KeyPrompt(playerInput, Hotkeys.skillActions[(int)type]).Margin((0, -12, -12, 0)).Align(Align.End, Align.Start));
        names.Add(offer.AddPart(new TextComponent { role = TextRole.Badge }.Align(Align.Center)));
        names[^1].SetText($"ManualMorale|{type}");
        return button;
    }
}
