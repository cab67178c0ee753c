using KX.Content;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Leaderboards;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.People;

/// <summary>Describes a computer player in a ranking, who has no profile.</summary>
public sealed class ComputerPlayerScreen : Container
{
    /// <summary>The name that servers already have in their statistics.</summary>
    protected override string analyticsName => "RivalPopupScreen";

    private const float Width = 480, PortraitSize = 110;

    private LeaderboardPlayer rival = null!;
    private HeroInfo hero = null!;
    private LocalizationKey points;

    /// <param name="points">A text with placeholders for the hero's name and the points in this ranking.</param>
    public void OnParametersPass(LeaderboardPlayer rival, HeroInfo hero, LocalizationKey points)
        => (this.rival, this.hero, this.points) = (rival, hero, points);

    protected override void BuildLayout(UiBuilder ui)
    {
        var portrait = new PortraitComponent().Size(PortraitSize, PortraitSize).Align(Align.Center);
        portrait.SetHero(hero.GetLook(0));
        var name = ui.Text(default, TextRole.Heading);
        name.SetValue(rival.name);
        var score = ui.Text(default, TextRole.Strong);
        score.SetText(points, hero.GetTitle(), rival.points);
        foreach (var text in new[] { name, score }) text.textAlign = Stage.Drawing.TextAlign.Center;
        var button = ui.NextButton("Common|Ok");
        button.SetCallback(() => Hide());
        ui.Popup(Width, portrait, name, score, ui.Centered(ui.Image("icon/clockwork").Size(34, 34), ui.Text("HeroLeague|Rival").Grow()), button);
        ui.Module(new BackgroundCloseable());
    }
}
