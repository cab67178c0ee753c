using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>The sum of everything, and the button that ends the reveal.</summary>
internal sealed class StepLastComponent : RevealStep
{
    private const float MostWidth = 900;

    private readonly ButtonComponent nextStep = new() { kind = ButtonKind.Next };

    public StepLastComponent(DropEntry[] entries, Action onEnd)
    {
        padding = Theme.screenMargin;
        layout = new LineLayout(true, Theme.gap, Stage.Windows.Align.Center);
        var list = new Group { layout = new GridLayout(Theme.slotSize, Theme.gap) };
        foreach (var entry in entries)
        {
            var item = list.Add(new RewardComponent());
            item.SetReward(entry.picture, entry.count);
        }
        Add(new TextComponent { role = TextRole.Title, textAlign = TextAlign.Center }).SetText("Reveal|Sum");
        Add(new ScrollComponent(list)).MaxWidth(MostWidth);
        Add(nextStep.MinWidth(Theme.buttonWidth).Align(Stage.Windows.Align.Center)).SetText("Reveal|Take");
        nextStep.SetCallback(onEnd);
    }

    public override int thingCount => 0;

    protected override float length => 0.3f;

    /// <summary>Only its button ends it.</summary>
    public override bool LeadOn() => base.LeadOn() && false;

    /// <summary>Enter presses it without a search.</summary>
    public override void OnShowBegin()
    {
        base.OnShowBegin();
        WindowSystem.Select(nextStep);
    }
}
