using Stage.Windows;
using Stage.Windows.Components;

namespace VL2.UI.Components;

/// <summary>The name of a hero where room is scarce. A single word is written smaller rather than broken.</summary>
public sealed class HeroNameComponent : TextComponent
{
    public HeroNameComponent() => (role, bestFit) = (TextRole.Strong, true);

    protected override void OnTextChanged() => maxLines = text.Contains(' ') ? 2 : 1;
}
