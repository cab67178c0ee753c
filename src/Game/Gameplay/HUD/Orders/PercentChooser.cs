using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;
using VL2.Views;

namespace VL2.Gameplay.HUD;

/// <summary>Four buttons that set which share of a garrison an order sends. Each lit button stands for a quarter.</summary>
internal sealed class PercentChooser : WoodenPanelComponent
{
    public const float FullWidth = 4 * ButtonWidth + 3 * Gap + 24;

    private const float ButtonWidth = 112, NarrowWidth = 72, LabelMargin = 38, LargeLabelMargin = 4, Gap = 4, LockSide = 28;

    private readonly PlayerInput playerInput;
    private readonly ButtonComponent[] buttons;

    /// <summary>One lock for each button, visible while special rules forbid the button.</summary>
    private readonly ImageComponent[] locks;
    private readonly SharedFontSize sharedFontSize = new();
    private (int lit, Color side) shown;

    /// <summary>Whether the player has chosen a larger interface.</summary>
    private bool isLarge;

    public PercentChooser(PlayerInput playerInput)
    {
        this.playerInput = playerInput;
        layout = LineLayout.Row(Gap);
        buttons = [.. Hotkeys.percentActions.Select(action => Add(CreateButton(action)))];
        locks = [.. buttons.Select(button => button.Add(new ImageComponent { picture = "icon/lock" })
            .Size(LockSide, LockSide).Margin((-8, -10, 0, 0)).Align(Align.Start, Align.Start))];
    }

    /// <summary>Whether the buttons are narrower and show no picture of a soldier. Their colour still says which of them are lit.</summary>
    public bool isNarrow
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            FitLabels();
        }
    }

    /// <summary>The button that selects half of a garrison.</summary>
    public ButtonComponent half => buttons[1];

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (isLarge != WindowSystem.usualScale < 1)
        {
            isLarge = !isLarge;
            FitLabels();
        }
        for (var i = 0; i < buttons.Length; i++)
        {
            var isAllowed = playerInput.share.CanChoose(Hotkeys.GetPercent(Hotkeys.percentActions[i]));
            buttons[i].SetEnabledState(isAllowed);
            locks[i].active = !isAllowed;
        }
        var chosen = (int)(ArmyShare.Round(playerInput.share.percent) * 4);
        var side = playerInput.player.info.GetPalette()!.flagColor;
        if (shown == (chosen, side)) return;
        shown = (chosen, side);
        for (var i = 0; i < buttons.Length; i++)
        {
            Light(buttons[i], i < chosen, side);
            buttons[i].label.color = i == chosen - 1 ? Theme.accent : null;
        }
        buttons[chosen - 1].motion.Hop();
    }

    protected override void DrawOver(Painter painter) => HoldButtonPrompt.Draw(painter, playerInput, Hotkeys.percentActions[0],
        buttons[0].position + new Vector2(8, -3), buttons[^1].position + new Vector2(buttons[^1].size.x - 8, -3));

    private void FitLabels()
    {
        var coversSoldier = isLarge && !isNarrow;
        foreach (var button in buttons)
        {
            button.icon.active = !isNarrow;
            button.label.role = coversSoldier ? TextRole.Title : TextRole.Button;
            button.label.Margin((isNarrow ? 0 : coversSoldier ? LargeLabelMargin : LabelMargin, 0, 0, 0));
            button.Width(isNarrow ? NarrowWidth : ButtonWidth);
        }
    }

    private ButtonComponent CreateButton(InputAction action)
    {
        var percent = Hotkeys.GetPercent(action);
        var button = CreateButton(playerInput.player.GetSoldier().picture, width: ButtonWidth, () => playerInput.share.SetPercent(percent));
        button.sound = default;
        button.meaning = $"Keys|{action}";
        button.explainDisabled = () => Tips.Explain(button, BuildingOrders.AgainstRules);
        button.SetValue($"{percent * 100}%");
        button.icon.Size(58, 58).Margin((-12, -14, 0, 0)).Align(Align.Start, Align.Center);
        button.label.sharedFontSize = sharedFontSize;
        button.label.Margin((LabelMargin, 0, 0, 0));
        button.Add(new KeyPrompt(playerInput, action).Margin((0, -12, -14, 0)).Align(Align.End, Align.Start));
        return button;
    }

    private static void Light(ButtonComponent button, bool isLit, Color side)
    {
        button.icon.ownerColor = isLit ? side : Theme.chalk;
        button.SetColor(isLit ? side : null);
    }
}

/// <summary>
/// The share of a garrison that the player's next order sends, for panels without room for all four buttons. A press selects the next share.
/// </summary>
internal sealed class ArmyShareComponent : ButtonComponent
{
    private readonly PlayerInput playerInput;
    private float shown;

    public ArmyShareComponent(PlayerInput playerInput)
    {
        this.playerInput = playerInput;
        layout = StackLayout.instance;
        padding = (4, 4, 6, 12);
        skipsNavigation = true;
        sound = default;
        SetIcon(playerInput.player.GetSoldier().picture);
        icon.Size(50, 50).Margin((-12, -14, 0, 0)).Align(Align.Start, Align.Center);
        label.Margin((28, 0, 0, 0));
        SetCallback(ChooseNext);
        this.Size(100, 60);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        var side = playerInput.player.info.GetPalette()!.flagColor;
        icon.ownerColor = side;
        SetColor(side);
        if (shown == playerInput.share.percent) return;
        shown = playerInput.share.percent;
        SetValue($"{shown * 100}%");
        motion.Hop();
    }

    /// <summary>Selects the next larger share, or the smallest one after the largest.</summary>
    private void ChooseNext()
    {
        var last = playerInput.share.percent;
        playerInput.share.SetPercent(last + 0.25f);
        if (playerInput.share.percent == last) playerInput.share.SetPercent(0.25f);
    }
}
