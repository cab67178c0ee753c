using KX;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using VL2.UI.Prompts;

namespace VL2.Matches;

/// <summary>Tells a guest which button of their gamepad says that they are ready. The first person has a button on the page for that.</summary>
internal sealed class ReadySign(Chooser person) : WindowComponent
{
    private const float Height = 26;

    private readonly Prompt prompt = new("Sofa|Ready", PadButton.South) { pad = person.pad };

    private bool isShown => person is { pad: not null, isReady: false };

    public override string? description => isShown ? $"prompts \"{prompt.text}\"" : null;

    public override Vector2 Measure(Vector2 available) => new(prompt.Measure(Height), Height);

    protected override void Draw(Painter painter)
    {
        if (isShown) prompt.Draw(painter, new(0, size.y / 2), Height);
    }
}
