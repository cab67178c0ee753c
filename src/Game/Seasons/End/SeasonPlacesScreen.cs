using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Seasons.Places;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.Seasons;

/// <summary>Who stood where when a season ended.</summary>
public sealed class SeasonPlacesScreen : Container
{
    private const float Width = 900;

    private int season;

    public void OnParametersPass(int season) => this.season = season;

    protected override void BuildLayout(Ui ui)
        => ui.Page("SeasonEnd|Places", new PlacesComponent(SeasonBoard.OfAll(season)).MaxWidth(Width)).Back(new BackButtonComponent());
}
