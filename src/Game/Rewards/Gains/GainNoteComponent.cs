using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>A line of text with a picture, below the rewards.</summary>
internal class GainNoteComponent : WindowComponent
{
    private const float PictureSize = 34;

    public GainNoteComponent(PictureId picture, LocalizationKey text, params object?[] parameters)
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = picture }.Size(PictureSize, PictureSize).Align(Align.Center));
        Add(new TextComponent { role = TextRole.Small, color = Theme.ink }.Align(Align.Center)).SetText(text, parameters);
        this.Align(Align.Center);
    }

    public virtual void Appear()
    {
        alpha = 1;
        motion.Appear();
    }
}

/// <summary>The lesson for a reward that is new to the player.</summary>
internal sealed class GainLessonComponent(GainLesson lesson) : GainNoteComponent(lesson.picture, lesson.text)
{
    public override void Appear()
    {
        lesson.Remember();
        base.Appear();
    }
}
