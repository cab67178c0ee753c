using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>What there is to say of things that the player has won for the first time.</summary>
internal sealed class GainLessonsComponent : WindowComponent
{
    private const float PictureSize = 40;

    public GainLessonsComponent(IEnumerable<GainLesson> lessons)
    {
        layout = new LineLayout(true, Theme.smallGap);
        foreach (var lesson in lessons)
        {
            var line = Add(new Group { layout = new LineLayout(false, Theme.smallGap) });
            line.Add(new ImageComponent { picture = lesson.picture }.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
            line.Add(new TextComponent().Grow().Align(Stage.Windows.Align.Center)).SetValue(lesson.text);
        }
    }
}
