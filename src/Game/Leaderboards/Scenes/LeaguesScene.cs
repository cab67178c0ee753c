using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gallery;
using VL2.Profiles;
using VL2.ServerApi;

namespace VL2.Leaderboards.Scenes;

/// <summary>The badges of all leagues, in small and in large.</summary>
internal sealed class LeaguesScene : LayoutWindow
{
    [GalleryScene("components/leagues")]
    public static void Open()
    {
        SocialUtils.player.features.SetData(1L << (int)FeatureId.HeroLeagues);
        WindowSystem.Show<LeaguesScene>();
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("Gallery|Leagues",
            ui.Panel(ui.Grid(400, [.. LeagueInfo.GetAll().Select(Show)])));

    private static LeagueBannerComponent Show(LeagueInfo league)
    {
        var banner = new LeagueBannerComponent();
        banner.SetInfo(league);
        var small = banner.texts.Add(new Group { layout = LineLayout.Row(Theme.gap) });
        foreach (var size in new[] { 48, LeagueBadgeComponent.SmallSize, 24 }) small.Add(new LeagueBadgeComponent(size)).SetInfo(league.leagueIndex);
        return banner;
    }
}
