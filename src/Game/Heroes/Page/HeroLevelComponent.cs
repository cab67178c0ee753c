using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Heroes;

/// <summary>A hero's level, and how far their rank still lets them grow.</summary>
internal sealed class HeroLevelComponent : WindowComponent
{
    private readonly TextComponent level = new() { role = TextRole.Heading, maxLines = 1 }, rank = new() { role = TextRole.Strong, maxLines = 1 };
    private readonly ImageComponent badge = new();
    private readonly ProgressComponent way = new();

    public HeroLevelComponent()
    {
        layout = new LineLayout(true, 4);
        var row = Add(new Group { layout = new LineLayout(false, Theme.gap) });
        row.Add(level.Grow());
        row.Add(badge.Size(Theme.iconSize, Theme.iconSize).Align(Align.Center));
        row.Add(rank.Align(Align.Center));
        Add(way);
    }

    /// <param name="isNews">Whether the player sees the level change.</param>
    public void SetInfo(ProfileHero hero, bool isNews)
    {
        level.SetValue(hero.level, Localization.Get("Hero|Level"), isNews);
        rank.SetText("Hero|Rank", hero.rank);
        badge.picture = hero.info?.ranksInfo?.GetRankInfo(hero.rank)?.backIcon ?? default;
        way.active = hero.maxLevel > 0; // else no server has told yet
        var top = hero.item.GetMaxLevel(hero.rank);
        way.label.SetText(top < hero.maxLevel || hero.level < top ? "Hero|UpTo" : default, top);
        var progress = hero.level / (float)top;
        if (isNews) way.AnimateTo(progress);
        else way.SetValue(progress);
    }
}
