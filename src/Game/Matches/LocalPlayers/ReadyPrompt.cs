using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Prompts;

namespace VL2.Matches;

/// <summary>Shows a guest which button of their gamepad confirms their choice, or that the gamepad is disconnected.</summary>
internal sealed class ReadyPrompt : WindowComponent
{
    private const float Height = 26;

    private readonly Chooser chooser;
    private readonly ButtonPrompt prompt;
    private readonly TextComponent loss = new() { textAlign = TextAlign.Center, active = false };

    public ReadyPrompt(Chooser chooser)
    {
        this.chooser = chooser;
        prompt = new("Sofa|Ready", PadButton.South) { pad = chooser.pad };
        layout = LineLayout.Column(0);
        loss.SetText("Sofa|UnpluggedHere");
        Add(loss);
    }

    private bool isAwaited => chooser is { pad: not null, isReady: false };

    private bool isPrompting => isAwaited && !loss.active;

    public override string? description => isPrompting ? $"prompts \"{prompt.text}\"" : null;

    public override Vector2 Measure(Vector2 available) => loss.active ? base.Measure(available) : new(prompt.Measure(Height), Height);

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        loss.active = isAwaited && chooser.pad!.isGone;
    }

    protected override void Draw(Painter painter)
    {
        if (isPrompting) prompt.Draw(painter, new(0, size.y / 2), Height);
    }
}
