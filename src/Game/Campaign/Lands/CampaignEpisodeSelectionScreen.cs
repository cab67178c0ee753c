using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.UI;

namespace VL2.Campaign;

/// <summary>All lands with their stars, and all films that were shown on the way.</summary>
public sealed partial class CampaignEpisodeSelectionScreen : Container
{
    private readonly CampaignMapInfo[] campaigns = [.. CampaignManager.GetCampaignMapInfoGroups()];
    private readonly MovieInfo[] movies = [.. CampaignManager.GetCampaignMapInfoGroups().SelectMany(CampaignFilms.GetAll)];
    private Pictures pictures = null!;
    private Action<CampaignMapInfo> go = null!;

    /// <param name="go">Leads to the land that the player chooses.</param>
    public void OnParametersPass(Pictures pictures, Action<CampaignMapInfo> go) => (this.pictures, this.go) = (pictures, go);

    public override WindowObject? GetNavigationDefault() => Get<CampaignItemComponent>();

    public override void OnInit()
    {
        base.OnInit();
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
            item.SetInfo(pictures, movies[index]);
            item.SetCallback(() => CampaignFilms.Show(pictures, movies[index]));
        });
    }
}
