using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.UI.Gameplay.HUD;

/// <summary>One number of a building, and by how much the next level would raise it.</summary>
internal sealed class StatisticComponent : WindowComponent
{
    private readonly ImageComponent icon = new();
    private readonly TextComponent value = new() { role = TextRole.Strong, maxLines = 1 };
    private readonly TextComponent delta = new() { role = TextRole.Small, maxLines = 1, color = Color.Lerp(Theme.good, Theme.outline, 0.3f) };

    public StatisticComponent()
    {
        layout = new LineLayout(false, 2);
        Add(icon.Size(22, 22).Align(Align.Center));
        Add(value.Align(Align.Center));
        Add(delta.Align(Align.Center));
    }

    public void SetValue(PictureId picture, float value, float delta)
    {
        icon.picture = picture;
        this.value.SetValue(value);
        this.delta.SetValue(delta, "+{0:0.##}");
        this.delta.active = delta > 0;
    }
}
