using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.Trophies;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.People;

public sealed partial class ProfilePopupScreen
{
    private const float MinColumnWidth = 350;

    private readonly PlayerVillage village = new();
    private readonly UserInfoComponent person = new();
    private readonly SkillTreeTierComponent tier = new();
    private readonly FriendActionsComponent friendship = new() { canUnfriend = true };
    private readonly SocialButtonsComponent socials = new();
    private readonly LeagueBannerComponent league = new(badgeSize: 76);

    /// <summary>Shows the player's league, and opens the page of the season.</summary>
    private readonly ButtonComponent season = new() { kind = ButtonKind.Bare, layout = StackLayout.instance, padding = 0 };

    private readonly ThingsSlotsComponent trophies = new();
    private readonly FirstTrophyGoalComponent firstTrophy = new();
    private readonly RatingChartComponent rating = new();
    private readonly HeroesComponent heroes = new();
    private readonly SeasonStatisticsComponent seasons = new();
    private PageComponent page = null!;
    private LoadingComponent loading = null!;
    private Group content = null!;
    private PanelComponent gone = null!;
    private ButtonComponent battles = null!, knowledge = null!;

    /// <summary>Copies a link to this profile.</summary>
    private ButtonComponent link = null!;

    /// <summary>Opens the page to change the player's name and portrait.</summary>
    private ButtonComponent look = null!;

    /// <summary>Opens the page with the borders for the player's portrait.</summary>
    private ButtonComponent borders = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        person.texts.Add(tier);
        season.Add(league);
        gone = new EmptyPageComponent("waiting/chair", "Profile|GoneText");
        gone.active = false;
        content = ui.Columns(MinColumnWidth, ui.Column(ui.Panel(person, socials, friendship), ui.Spacer(), season, firstTrophy, trophies), heroes,
            ui.Column(rating, seasons.Grow()));
        loading = new(ui.Stack(content, gone));
        page = ui.Page("Profile|Title", loading).Land(village).Back(new BackButtonComponent())
            .Corner(battles = ui.Button("Profile|Battles", "icon/replay")).Corner(knowledge = ui.Button("Profile|Knowledge", "icon/book"))
            .Corner(link = ui.Sign("icon/copy", "Sign|Link"))
            .Corner(borders = ui.Sign("icon/frame", "Borders|Title"))
            .Corner(look = ui.Button("Profile|Change", "icon/brush"));
    }
}
