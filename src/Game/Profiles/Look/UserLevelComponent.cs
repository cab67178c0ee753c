using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>Somebody's level, and how near the next one is.</summary>
public sealed class UserLevelComponent : WindowComponent
{
    private const float StarSize = 44, BarWidth = 150;

    private readonly LevelComponent level = new();
    private readonly ProgressComponent bar = new();

    public UserLevelComponent()
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(level.Size(StarSize, StarSize).Align(Align.Center));
        Add(bar.MinWidth(BarWidth).Align(Align.Center));
    }

    public void SetExperience(int experience)
    {
        level.SetLevel(Levels.GetLevelFromExperience(experience, out var current, out var most));
        bar.SetValue(current / (float)most);
        bar.label.SetValue($"{Localization.Write(current)} / {Localization.Write(most)}");
    }
}
