using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay.Modules.Input;

namespace VL2.Gameplay.HUD;

/// <summary>How fast a match is played again.</summary>
internal sealed class ReplaySpeedComponent : WindowComponent
{
    private const float ButtonWidth = 56;

    private static readonly (string name, float speed)[] steps = [("×½", 0.5f), ("×1", 1), ("×2", 2), ("×4", 4)];

    private readonly Battle battle;
    private readonly ButtonComponent[] buttons;

    public ReplaySpeedComponent(Battle battle)
    {
        this.battle = battle;
        (layout, box.align) = (new LineLayout(false, 2), Align.Center);
        buttons = Array.ConvertAll(steps, step =>
        {
            var button = Add(new ButtonComponent { layout = StackLayout.instance, padding = (2, 4, 2, 12), skipsNavigation = true }.Size(ButtonWidth,
                60));
            button.box.minimum = new(ButtonWidth, 60);
            button.SetValue(step.name);
            button.SetCallback(() => battle.clock.timeScale = step.speed);
            return button;
        });
        Prompt(buttons[0], Key.Down, PadButton.Down);
        Prompt(buttons[^1], Key.Up, PadButton.Up);

        static void Prompt(ButtonComponent button, Key key, PadButton onPad)
            => button.AddPart(new KeyPrompt(key, onPad).Margin((0, -18, -4, 0)).Align(Align.End, Align.Start));
    }

    /// <param name="direction">1 for faster, -1 for slower.</param>
    public void Step(int direction)
    {
        var now = Array.FindIndex(steps, step => step.speed == battle.clock.timeScale);
        buttons[int.Clamp(now + direction, 0, steps.Length - 1)].OnClick();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < steps.Length; i++) buttons[i].SetColor(battle.clock.timeScale == steps[i].speed ? Theme.accent : null);
    }
}
