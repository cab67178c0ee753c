using KX.Content;
using Stage.Drawing;
using Stage.Windows;
using VL2.Learning;
using VL2.Profiles;
using VL2.Quests;
using VL2.Rewards;
using VL2.Seasons;
using VL2.ServerApi;
using VL2.Shop;
using VL2.UI;

namespace VL2.Menu;

/// <summary>A page of the main menu.</summary>
/// <param name="tabIndex">The number by which other code refers to the page.</param>
/// <param name="open">Creates the page when it is opened for the first time.</param>
public sealed record MenuPage(int tabIndex, LocalizationKey title, PictureId icon, Func<Pictures, WindowComponent> open)
{
    /// <summary>All pages, in the order of the bar.</summary>
    public static readonly MenuPage[] all =
    [
        new(HomeScreen.Play, "MainMenu|Play", "icon/home", pictures => new PlayComponents(pictures)),
        new(HomeScreen.Quests, "MainMenu|Quests", "icon/scroll", _ => new DailyQuestsComponent())
        {
            counter = () => new QuestsTabCounter(), feature = FeatureId.Quests, use = "MainMenu|QuestsText",
        },
        new(HomeScreen.Season, "MainMenu|Season", "icon/season", _ => new SeasonComponent())
        {
            counter = () => new SeasonTabCounter(), progress = () => new SeasonTabProgress(), feature = FeatureId.Season,
            use = "MainMenu|SeasonText",
        },
        new(HomeScreen.Shop, "MainMenu|Shop", "icon/stall", _ => new ShopComponent())
        {
            counter = () => new ShopTabCounter(), feature = FeatureId.Shop, use = "MainMenu|ShopText",
        },
        new(HomeScreen.Lore, "MainMenu|Lore", "icon/rune", _ => new PassiveTreeGraphComponent())
        {
            counter = () => new PassiveTreeTabCounter(), progress = () => new PassiveTreeTabProgress(), feature = FeatureId.Knowledge,
            resources = [ResourceType.Gold, ResourceType.Runes], use = "MainMenu|LoreText",
        },
    ];

    /// <summary>The description of the page in the tooltip of its button.</summary>
    public LocalizationKey use { get; init; }

    /// <summary>The feature to which the page belongs; null for none. The page's button is hidden until the feature opens.</summary>
    public FeatureId? feature { get; init; }

    /// <summary>Creates the counter for the number on the button.</summary>
    public Func<ITabCounter>? counter { get; init; }

    /// <summary>Creates a component that shows the player's progress below the page's title on the button.</summary>
    public Func<WindowComponent>? progress { get; init; }

    /// <summary>The resources shown in the header while the page is open.</summary>
    public ResourceEffectItem[] resources { get; init; } = [ResourceType.Gold, ResourceType.Gems];
}
