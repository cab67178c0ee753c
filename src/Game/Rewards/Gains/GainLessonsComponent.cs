using KX.Engine;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// Explains up to three rewards that are new to the player, or only one if there are many rewards or the player is new. The lessons count as read
/// after a second.
/// </summary>
internal sealed class GainLessonsComponent : PanelComponent
{
    private const int Few = 4, MostOfFew = 3;
    private const float TimeToRead = 1;

    private readonly GainLesson[] lessons;
    private float seen;

    public GainLessonsComponent(IReadOnlyCollection<GameResource> things)
    {
        layout = LineLayout.Column(Theme.smallGap);
        padding = Theme.gap;
        lessons = [.. things.Select(GainLesson.Of).OfType<GainLesson>().Where(lesson => lesson.isNew).DistinctBy(lesson => lesson.name)
            .Take(things.Count <= Few && !SocialUtils.player.isNewcomer ? MostOfFew : 1)];
        foreach (var lesson in lessons) Add(new GainLessonComponent(lesson).Align(Align.Start));
        active = lessons.Length > 0;
        alpha = 0;
    }

    public void Appear()
    {
        alpha = 1;
        motion.Appear();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (alpha == 0 || seen > TimeToRead) return;
        seen += Frame.UnscaledDeltaTime;
        if (seen <= TimeToRead) return;
        foreach (var lesson in lessons) lesson.Remember();
    }
}
