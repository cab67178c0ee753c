using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.Views;

namespace VL2.Heroes;

/// <summary>
/// Shows a hero's looks of one type, and the selected one large. When the player leaves the page or switches to another hero, the owned look that was
/// selected last is put on.
/// </summary>
internal sealed class SkinsComponent : WindowComponent
{
    private const float ItemWidth = 108, ShelfWidth = 372, ShelfShare = 0.36f, Overlap = 12;
    private const int MaxWays = 2;

    private readonly SkinStageComponent stage = new(isOutdoors: true);
    private readonly TextComponent title = new() { role = TextRole.Heading, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly TextComponent descriptionText = new() { textAlign = TextAlign.Center, maxLines = 3, bestFit = true };
    private readonly TextComponent people = new() { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 2, bestFit = true };
    private readonly LookRarityComponent rarity = new();
    private readonly BattleLookComponent battleLook = new();
    private readonly ListComponent ways = new() { template = () => new ResourceSourceComponent(), layout = LineLayout.Column(Theme.smallGap) };
    private readonly ListComponent items = new() { template = () => new SkinItemComponent(), layout = new GridLayout(ItemWidth, Theme.gap, 2) };
    private readonly PanelComponent shelf
        = new(PanelKind.Wood) { layout = StackLayout.instance, padding = (Theme.gap, Theme.gap + 6, Theme.gap, Theme.gap) };
    private ProfileSkin? shown, picked;

    public SkinsComponent()
    {
        layout = LineLayout.Row(Theme.gap);
        var left = Add(new Group { layout = LineLayout.Column(-Overlap) }.Grow());
        room = new(left);
        left.Add(stage.Grow());
        var panel = left.Add(new PanelComponent { layout = LineLayout.Column(Theme.smallGap), padding = Theme.gap });
        foreach (var part in (WindowComponent[])[title, rarity.Align(Align.Center), descriptionText, people, battleLook.Align(Align.Center), ways])
            panel.Add(part);
        Add(shelf.Align(Align.Stretch, Align.Center)).Add(items);
        this.Follow(Refresh, CallbackEventType.HeroesChanged, CallbackEventType.ShopChanged);
    }

    /// <summary>The background for heroes.</summary>
    public DressingRoom room { get; }

    /// <summary>
    /// The background for the looks of soldiers and buildings. If a look for buildings is selected, the houses in the background show it.
    /// </summary>
    public PlayerVillage village { get; } = new() { clearing = (0.2f, 0.47f) };

    public void SetInfo(ProfileHero hero, SkinsType type)
    {
        Apply();
        shown = picked = Array.Find(ProfileSkin.GetAll(hero, type), skin => skin.isWorn) ?? new(hero, type, 0);
        Refresh();
    }

    /// <summary>Puts on the owned look that was selected last.</summary>
    public void Apply()
    {
        if (picked is { isWorn: false } skin) new Claim<ModelTO>(null) { request = skin.PutOn, isQuiet = true }.Start();
        picked = null;
    }

    /// <summary>Hides some text in a low window, to leave more room for the stage.</summary>
    public override Vector2 Measure(Vector2 available)
    {
        shelf.Width(MathF.Min(ShelfWidth, available.x * ShelfShare));
        descriptionText.active = !WindowSystem.isScreenLow || !ways.active;
        people.active = !WindowSystem.isScreenLow && shown is { type: not SkinsType.Heroes };
        return base.Measure(available);
    }

    private void Refresh()
    {
        if (shown == null) return;
        if (shown.isOwned) picked = shown; // includes a look that was just bought here
        stage.SetInfo(shown);
        if (shown.type == SkinsType.Heroes) room.look = shown.info.GetIconResource(IconSize.Large);
        else ShowVillage(shown);
        title.SetText(shown.info.GetTitle());
        rarity.SetInfo(shown.info);
        descriptionText.SetText(shown.info.GetDescription());
        // The look is only for the hero's own people, but the hero leads other peoples on many maps.
        people.SetText("Look|OfPeople", shown.hero.info?.race?.GetTitle());
        battleLook.SetInfo(shown.info);
        var sources = shown.isOwned ? [] : ResourceFinder.FindAll(shown);
        ways.active = !shown.isOwned;
        ways.Fill<ResourceSourceComponent>(int.Clamp(sources.Length, 1, MaxWays),
            (row, index) => row.SetInfo(sources.Length > 0 ? sources[index] : Hope(), isFirst: index == 0));
        var all = ProfileSkin.GetAll(shown.hero, shown.type);
        items.Fill<SkinItemComponent>(all.Length, (item, index) =>
        {
            item.SetInfo(all[index], all[index] == shown, all[index] == picked);
            item.SetCallback(() =>
            {
                shown = all[index];
                Refresh();
            });
        });
    }

    private void ShowVillage(ProfileSkin skin)
    {
        var hero = skin.hero;
        village.SetOwner(SocialUtils.player.level, hero.info!, new Matching.HeroChoice
        {
            clientId = hero.heroId, skinHeroIndex = hero.skinHeroIndex,
            skinBuildingIndex = skin.type == SkinsType.Buildings ? skin.index : hero.skinBuildingIndex,
        });
    }

    /// <summary>The source shown for a look that can't be obtained today. A later offer may contain it.</summary>
    private static ResourceSource Hope()
        => new(ResourceSource.Way.Offer, "icon/pinwheel", SocialUtils.player.knowsOffers ? "Look|Someday" : "Look|Later", default, _ => { });
}
