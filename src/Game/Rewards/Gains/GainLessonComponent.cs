using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>What there is to say of something that the player has won for the first time.</summary>
internal sealed class GainLessonComponent : WindowComponent
{
    private const float PictureSize = 40;

    public GainLessonComponent(GainLesson lesson)
    {
        layout = new LineLayout(false, Theme.smallGap);
        Add(new ImageComponent { picture = lesson.picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new TextComponent().Grow().Align(Align.Center)).SetValue(lesson.text);
    }
}
