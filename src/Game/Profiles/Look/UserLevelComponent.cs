using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>Somebody's level, and how near the next one is.</summary>
public sealed class UserLevelComponent : WindowComponent
{
    private const float StarSize = 44, BarWidth = 150;

    private readonly TextComponent level = new() { role = TextRole.Button, textAlign = Stage.Drawing.TextAlign.Center };
    private readonly ProgressComponent bar = new();

    public UserLevelComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        var star = Add(new Group().Size(StarSize, StarSize).Align(Stage.Windows.Align.Center));
        star.Add(new ImageComponent { picture = "icon/star" });
        star.Add(level.Align(Stage.Windows.Align.Center).Margin((0, 4, 0, 0)));
        Add(bar.MinWidth(BarWidth).Align(Stage.Windows.Align.Center));
    }

    public void SetExperience(int experience)
    {
        level.SetValue(Math.GetLevelFromExperience(experience, out var current, out var most));
        bar.SetValue(current / (float)most);
        bar.label.SetValue($"{current}/{most}");
    }
}
