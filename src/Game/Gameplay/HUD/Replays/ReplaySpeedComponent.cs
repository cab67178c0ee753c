using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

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
        (layout, box.align) = (new LineLayout(false, 2), Stage.Windows.Align.Center);
        buttons = Array.ConvertAll(steps, step =>
        {
            var button = Add(new ButtonComponent { padding = (2, 4, 2, 12), skipsNavigation = true }.Size(ButtonWidth, 60));
            button.box.minimum = new(ButtonWidth, 60);
            button.SetValue(step.name);
            button.SetCallback(() => battle.clock.timeScale = step.speed);
            return button;
        });
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        for (var i = 0; i < steps.Length; i++) buttons[i].SetColor(battle.clock.timeScale == steps[i].speed ? Theme.accent : null);
    }
}
