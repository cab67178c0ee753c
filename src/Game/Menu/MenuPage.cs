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
/// <param name="tabIndex">The number by which others name the page.</param>
/// <param name="open">Makes the page when it is opened for the first time.</param>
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
            counter = () => new SeasonTabCounter(), progress = () => new SeasonTabProgress(), feature = FeatureId.Season, waitsUnseen = true,
            use = "MainMenu|SeasonText",
        },
        new(HomeScreen.Shop, "MainMenu|Shop", "icon/stall", _ => new StallComponent())
        {
            counter = () => new ShopTabCounter(), feature = FeatureId.Shop, waitsLocked = true, use = "MainMenu|ShopText",
        },
        new(HomeScreen.Lore, "MainMenu|Lore", "icon/rune", _ => new PassiveTreeGraphComponent())
        {
            counter = () => new PassiveTreeTabCounter(), progress = () => new PassiveTreeTabProgress(),
            resources = [ResourceType.Gold, ResourceType.Runes], use = "MainMenu|LoreText",
        },
    ];

    /// <summary>Says what the page is good for to whoever lets the mouse rest on its handle.</summary>
    public LocalizationKey use { get; init; }

    /// <summary>The part of the game for which the page is there, if that opens later. Until then the page says so.</summary>
    public FeatureId? feature { get; init; }

    /// <summary>Whether newcomers don't see the page before it opens: nothing there would mean anything to them.</summary>
    public bool waitsUnseen { get; init; }

    /// <summary>Whether the handle wears a lock before the page opens. A press says how long that is still to come.</summary>
    public bool waitsLocked { get; init; }

    /// <summary>Counts what waits for the player on the page.</summary>
    public Func<ITabCounter>? counter { get; init; }

    /// <summary>Shows below the name how far the player has come on the page.</summary>
    public Func<WindowComponent>? progress { get; init; }

    /// <summary>The counters in the header while the page is open.</summary>
    public ResourceEffectItem[] resources { get; init; } = [ResourceType.Gold, ResourceType.Gems];
}
