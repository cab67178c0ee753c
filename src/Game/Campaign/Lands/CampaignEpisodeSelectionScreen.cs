using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Films;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Campaign;

/// <summary>All campaigns with their lands, medals and films.</summary>
public sealed class CampaignEpisodeSelectionScreen : Container
{
    private const float LandWidth = 300, FilmWidth = 140;

    /// <summary>The maximum height of the list of lands, as a share of the screen's width.</summary>
    private const float HighestPart = 0.31f;

    private readonly CampaignMapInfo[] campaigns = [.. CampaignManager.GetCampaignMapInfoGroups()];
    private readonly (CampaignMapInfo land, MovieInfo movie)[] movies =
        [.. CampaignManager.GetCampaignMapInfoGroups().SelectMany(land => CampaignFilms.GetAll(land).Select(movie => (land, movie)))];
    private Pictures pictures = null!;
    private Action<CampaignMapInfo> go = null!;
    private ListComponent lands = null!, films = null!;
    private TextComponent medals = null!;

    /// <param name="go">Called with the land that the player chooses.</param>
    public void OnParametersPass(Pictures pictures, Action<CampaignMapInfo> go) => (this.pictures, this.go) = (pictures, go);

    /// <summary>Keyboard and gamepad start at the last visited land.</summary>
    public override WindowObject? GetNavigationDefault()
        => lands.GetItem<CampaignItemComponent>(int.Max(0, Array.FindIndex(campaigns, land => land.groupId == CampaignManager.lastLand)));

    public override void OnInit()
    {
        base.OnInit();
        var seasons = Array.ConvertAll(campaigns, campaign => new CampaignRewards(campaign));
        medals.SetValue(seasons.Sum(rewards => rewards.medals), TextComponent.Share, goal: seasons.Sum(rewards => rewards.maxMedals));
        lands.Fill<CampaignItemComponent>(campaigns.Length, (item, index) =>
        {
            item.SetInfo(pictures, campaigns[index]);
            item.SetCallback(() =>
            {
                Hide();
                go(campaigns[index]);
            });
        });
        films.Fill<VideoItemComponent>(movies.Length, (item, index) =>
        {
            var (land, movie) = movies[index];
            item.SetInfo(pictures, land, movie);
            item.SetCallback(() => FilmPlayer.Show(pictures, movie));
        });
    }

    protected override void BuildLayout(UiBuilder ui)
        => ui.Page("Campaign|Lands",
                lands = new ListComponent
                {
                    template = () => new CampaignItemComponent(), layout = new GridLayout(LandWidth, Theme.gap, campaigns.Length),
                }
                    .MaxHeight(HighestPart * WindowSystem.screen.width).Grow(),
                ui.Text("Campaign|Films", TextRole.Heading),
                films = new ListComponent
                {
                    template = () => new VideoItemComponent(), layout = new GridLayout(FilmWidth, Theme.gap, movies.Length),
                })
            .Back(new BackButtonComponent())
            .Corner(ui.Image("icon/medal").Align(Align.Center)).Corner(medals = ui.Text(default, TextRole.Number).Align(Align.Center));
}
