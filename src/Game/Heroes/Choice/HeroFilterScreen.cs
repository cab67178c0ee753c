using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Lets the player filter a list by a single hero, or by all heroes of a people.</summary>
public sealed class HeroFilterScreen : Container
{
    private const float Width = 740, PortraitSize = 88, PeopleWidth = 140;
    private const int PortraitsInRow = 4;

    private readonly Group faces = new() { layout = new FlowLayout(Theme.gap) };
    private (RaceInfo race, ButtonComponent button)[] peoples = [];
    private ButtonComponent everybody = null!;
    private HeroFilter filter;
    private Action<HeroFilter> choose = null!;

    /// <param name="filter">The current filter.</param>
    public void OnParametersPass(HeroFilter filter, Action<HeroFilter> choose) => (this.filter, this.choose) = (filter, choose);

    protected override void BuildLayout(UiBuilder ui)
    {
        peoples = [.. from people in DatabaseManager.GetFiltered<RaceInfo>()
                      where HeroSortOrder.GetAll().Any(hero => hero.race == people)
                      orderby people.clientId
                      select (people, MakeButton(people))];
        // Keeps the height of the window if a people has fewer heroes.
        var rows = MathF.Ceiling(HeroSortOrder.GetAll().Length / (float)PortraitsInRow);
        everybody = ui.Button("Profile|AllHeroes", "icon/helmet");
        everybody.SetCallback(() => Choose(hero: null));
        ui.Popup(Width, ui.Text("HeroFilter|Title", TextRole.Heading), ui.Columns(PeopleWidth, [.. peoples.Select(entry => entry.button)]),
            faces.MaxWidth(PortraitsInRow * (PortraitSize + Theme.gap)).MinHeight(rows * (PortraitSize + Theme.gap) - Theme.gap).Align(Align.Center),
            ui.Centered(everybody));
        ui.Module(new BackgroundCloseable());
        Refresh();

        ButtonComponent MakeButton(RaceInfo race)
        {
            var button = ui.Button(race.GetTitle()).MinWidth(0).Align(Align.Stretch);
            button.SetCallback(() =>
            {
                filter = new(filter.people == race ? null : race, hero: null); // a second press removes the filter
                Refresh();
            });
            return button;
        }
    }

    private void Refresh()
    {
        foreach (var (race, button) in peoples) button.SetColor(race == filter.people ? Theme.accent : null);
        if (filter.people == null) everybody.SetText("Profile|AllHeroes");
        else everybody.SetText("HeroFilter|People", filter.people.GetTitle());
        foreach (var portrait in faces.Children.OfType<HeroPortraitComponent>().ToArray()) faces.RemovePart(portrait);
        foreach (var hero in HeroSortOrder.GetAll().Where(new HeroFilter(filter.people, hero: null).Allows))
        {
            var portrait = faces.AddPart(new HeroPortraitComponent(PortraitSize) { isChosen = hero == filter.hero });
            portrait.SetHero(hero);
            portrait.SetCallback(() => Choose(hero));
        }
    }

    private void Choose(HeroInfo? hero)
    {
        choose(filter with { hero = hero });
        Hide();
    }
}

/// <summary>A filter for heroes: all, those of one people, or a single one.</summary>
public readonly record struct HeroFilter(RaceInfo? people, HeroInfo? hero)
{
    public PictureId picture => hero?.GetLook().GetIconResource(IconSize.Normal) ?? people?.GetIconResource(IconSize.Normal) ?? "icon/helmet";

    public bool Allows(HeroInfo other)
        => hero != null ? other.clientId == hero.clientId : people == null || other.race?.clientId == people.clientId;
}
