using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Profiles;

/// <summary>Shows how many event points the player still needs for a hero, and the remaining time of the event.</summary>
public sealed class HeroEventComponent : WindowComponent
{
    private readonly TextComponent points;

    public HeroEventComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        var size = new SharedFontSize();
        points = Add(new TextComponent { role = TextRole.Strong, maxLines = 1, bestFit = true, sharedFontSize = size }.Grow());
        Add(new CountdownComponent { role = TextRole.Strong, maxLines = 1, bestFit = true, sharedFontSize = size })
            .SetTime(() => SocialUtils.player.heroEvent.secondsLeft, "Quests|EndsIn");
    }

    /// <param name="missing">The missing points, from <see cref="ProfileHeroEvent.CountPointsTo"/>.</param>
    public void SetInfo(int missing)
    {
        if (missing > 0) points.SetText("Hero|PointsToGo", missing);
        else points.SetText("Hero|WaitsInEvent");
    }
}
