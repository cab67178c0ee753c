using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Seasons;

/// <summary>Which season it is, and how much of it is left.</summary>
internal sealed class SeasonBannerComponent : PanelComponent
{
    private const float PictureSize = 72;

    private readonly ImageComponent picture = new();
    private readonly TextComponent title = new() { role = TextRole.Heading, maxLines = 2, bestFit = true };

    public SeasonBannerComponent() : base(PanelKind.Wood)
    {
        (layout, padding) = (new LineLayout(false, Theme.smallGap), (Theme.gap, 4, Theme.gap, 12));
        Add(picture.Size(PictureSize, PictureSize).Align(Align.Center));
        var words = Add(new Group { layout = new LineLayout(true, 0) }.Grow().Align(Align.Center));
        words.Add(title);
        var time = new CountdownComponent { role = TextRole.Strong, maxLines = 1, bestFit = true };
        time.SetTime(GetSecondsLeft, "Quests|EndsIn");
        words.Add(time);
    }

    public void SetInfo(SeasonInfo season)
    {
        color = season.color;
        picture.picture = season.iconResource;
        title.SetText(season.title);
    }

    private static double GetSecondsLeft()
    {
        var challenges = SocialUtils.player.challenges;
        return challenges.GetBattlePass() is { } pass && challenges.GetSeconds(pass) is > 0 and var seconds ? seconds : -1;
    }
}
