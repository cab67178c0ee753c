using KX;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>A value with an icon. For buildings, it also shows how much the next level would add.</summary>
internal sealed class StatisticComponent : WindowComponent
{
    /// <summary>The colour of gains. It is darker than in other places, because it must also be readable on disabled buttons.</summary>
    private static readonly Color gainInk = Color.Parse("#22450d");

    private readonly ImageComponent icon = new();
    private readonly TextComponent value = new() { role = TextRole.Strong, maxLines = 1 };
    private readonly TextComponent delta = new() { role = TextRole.Small, maxLines = 1, color = gainInk };

    public StatisticComponent()
    {
        layout = LineLayout.Row(2);
        Add(icon.Size(22, 22).Align(Align.Center));
        Add(value.Align(Align.Center));
        Add(delta.Align(Align.Center));
    }

    public void SetValue(Statistic now, Statistic next)
    {
        icon.picture = now.icon;
        if (now.unit.IsNone()) value.SetValue(now.value);
        else value.SetText(now.unit, now.value);
        var gain = next.value - now.value;
        delta.SetValue(gain, "+{0:0.##}");
        delta.active = gain > 0;
    }

    /// <summary>Shows a percentage without a comparison.</summary>
    /// <param name="countUp">Whether the number counts up from the value shown before.</param>
    public void SetPercent(PictureId picture, int percent, bool countUp = false)
    {
        icon.picture = picture;
        value.SetValue(percent, "{0:0}%", countUp);
        delta.active = false;
    }
}

/// <summary>Strengths as players read them: a factor of 1.25 is 125%.</summary>
internal static class WholePercent
{
    public static int Of(float factor) => (int)MathF.Round(factor * 100);
}
