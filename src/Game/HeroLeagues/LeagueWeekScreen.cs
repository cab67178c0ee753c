using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI;
using VL2.UI.Components;

namespace VL2.HeroLeagues;

/// <summary>The week of the heroes is over: the place of each, and what it brings.</summary>
public sealed class LeagueWeekScreen : Container
{
    private const float SheetWidth = 640;

    private ProfileHero[] heroes = [];

    /// <param name="heroes">Those who have taken part.</param>
    public void OnParametersPass(ProfileHero[] heroes)
        => this.heroes = [.. heroes.OrderBy(hero => hero.heroLeague.data!.previousLeagueInfo!.position)];

    /// <summary>A press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    protected override void BuildLayout(Ui ui)
    {
        var (title, button) = (ui.Text("HeroLeague|WeekTitle", TextRole.Title), ui.NextButton("Reveal|Take"));
        title.textAlign = Stage.Drawing.TextAlign.Center;
        button.SetCallback(() => Hide());
        ui.Module(new BackgroundCloseable());
        ui.Root(new LightComponent()).Shine(Theme.accent);
        ui.Root(new CelebrationComponent { hasRays = false });
        ui.Root(ui.Column(
            title,
            ui.Sheet(SheetWidth, [.. heroes.Select(hero => new LeagueWeekComponent(hero))]),
            ui.Centered(button))
            .Margin(Theme.screenMargin));
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        Sound.Play("reward");
    }

    /// <summary>However it is left, whoever has shown it goes on from there.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        End();
    }
}
