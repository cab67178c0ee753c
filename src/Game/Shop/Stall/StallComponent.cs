using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Shop;

/// <summary>The shop: a stall on the player's own market, with all that is sold side by side.</summary>
public sealed class StallComponent : WindowComponent
{
    private readonly ListComponent tabs = new() { template = () => new ButtonComponent(), layout = new LineLayout(false, Theme.smallGap) };
    private readonly ListComponent sections = new() { template = () => new SectionComponent(), layout = new LineLayout(false, Theme.panelPadding) };
    private readonly ScrollComponent strip;
    private ShopSection[] shown = [];

    public StallComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        Add(tabs);
        Add((strip = new ScrollComponent(sections, horizontal: true, vertical: false)).Grow());
        this.Follow(Refresh, ShopChanged, OffersChanged, FeaturesChanged, PremiumChanged, ChallengesChanged, HeroesChanged, SkillCardsChanged, AvatarBorderChanged);
    }

    /// <summary>Shows what lies there.</summary>
    public void Lead(ShopPlace place)
    {
        var index = Array.FindIndex(shown, section => section.place == place);
        if (index < 0) return;
        window?.UpdateLayout();
        strip.Reveal(new(sections.GetItem<SectionComponent>(index).position.x, 0, strip.size.x, 0));
    }

    private void Refresh()
    {
        var all = ShopSection.all.Select(section => (section, products: section.GetProducts().ToArray())).Where(found => found.products.Length > 0).ToArray();
        shown = Array.ConvertAll(all, found => found.section);
        sections.Fill<SectionComponent>(all.Length, (part, index) => part.SetInfo(all[index].section, all[index].products));
        tabs.Fill<ButtonComponent>(all.Length, (tab, index) =>
        {
            tab.SetIcon(shown[index].icon);
            tab.SetText(shown[index].title);
            tab.SetCallback(() => Lead(shown[index].place));
        });
    }
}
