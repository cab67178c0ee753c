using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.UI.Components;

namespace VL2.Campaign;

public sealed partial class CampaignEpisodeSelectionScreen
{
    private const float LandWidth = 300, FilmWidth = 140;

    /// <summary>The height of a land's part beside the width of the screen: no land is as high as wide.</summary>
    private const float HighestPart = 0.31f;

    private ListComponent lands = null!, films = null!;

    protected override void BuildLayout(Ui ui)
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
            .Back(new BackButtonComponent());
}
