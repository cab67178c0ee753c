using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Gameplay.Modules;
using VL2.UI.Wheel;

namespace VL2.Gameplay.HUD;

/// <summary>A wheel says which special rule counts until the end of the match. The match has drawn it long before.</summary>
internal sealed class SuddenDeathCarouselComponent : WindowComponent
{
    private const float Size = 165, TextWidth = 235, ReadingTime = 4, Patience = 0.3f;
    private const int Turns = 3;

    private readonly SuddenDeathModule module;
    private readonly TurningWheelComponent wheel = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 2 }, text = new();
    private int shown = -1;
    private bool hasTurned;

    public SuddenDeathCarouselComponent(SuddenDeathModule module)
    {
        (this.module, layout) = (module, new LineLayout(false, Theme.gap));
        wheel.SetInfo(Array.ConvertAll(module.configs, rule => (rule.GetIconResource(IconSize.Large), 1f / module.configs.Length)));
        Add(wheel.Size(Size, Size));
        var words = Add(new Group { layout = new LineLayout(true, Theme.smallGap) }.Width(TextWidth).Align(Stage.Windows.Align.Start, Stage.Windows.Align.Center));
        box.minimum = new(Size + Theme.gap + TextWidth, Size);
        words.Add(title);
        words.Add(text);
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (!hasTurned) Turn();
        // on a busy machine the wheel falls behind, and nobody shall have less time to read what it says
        if (wheel.isTurning && module.GetPreviewPhaseTime() < ReadingTime - Patience) wheel.Finish();
        if (wheel.fieldAtTop == shown) return;
        shown = wheel.fieldAtTop;
        title.SetText(module.configs[shown].GetTitle());
    }

    /// <summary>Whoever comes late, such as after a break of the line, sees at once where it stands.</summary>
    private void Turn()
    {
        hasTurned = true;
        text.SetText("SuddenDeath|Wheel");
        wheel.Turn(Array.IndexOf(module.configs, module.rules), Turns, float.Max(0, module.GetPreviewPhaseTime() - ReadingTime), () => text.SetText(module.rules!.keyGameplayTooltip));
    }
}
