using Stage.Sounds;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>The window of a piece of gear: its effects, who can wear it, and what can be done with it.</summary>
public sealed partial class HeroInventoryDisassembleScreen : Container
{
    private const float LargestCell = 84;

    private HeroInventoryItemInfo item = null!;
    private ProfileHero? hero;
    private PlacedItem? worn;
    private GearShapeComponent? picture;
    private bool isAtBag;

    protected override bool alwaysEnds => true;

    /// <summary>
    /// Shows a piece that was just won. If it is in the storage, the player can merge it or take it apart, unless the server's owner has closed gear
    /// for good.
    /// </summary>
    /// <param name="onUsed">Called if the piece was merged or taken apart.</param>
    public static void Open(HeroInventoryItemInfo item, Action onUsed)
    {
        var (storage, hero) = (SocialUtils.player.userStorage, SocialUtils.player.heroes.MaxBy(hero => hero.level));
        var before = storage.GetItemAmountByClientId(item.clientId);
        WindowSystem.Show<HeroInventoryDisassembleScreen>(screen =>
        {
            if (before == 0 || hero == null || SocialUtils.player.NeverOpens(FeatureId.Gear)) screen.OnParametersPass(item);
            else screen.OnParametersPass(item, hero, worn: null);
        }, _ =>
        {
            if (storage.GetItemAmountByClientId(item.clientId) < before) onUsed();
        });
    }

    /// <summary>Shows a piece without any actions.</summary>
    public void OnParametersPass(HeroInventoryItemInfo item) => this.item = item;

    /// <param name="hero">The hero whose level and bag decide what can be done with the piece.</param>
    /// <param name="worn">The piece in the hero's bag; null if the hero doesn't wear it.</param>
    /// <param name="isAtBag">Whether the window was opened from the bag, and can put the piece in or take it out.</param>
    public void OnParametersPass(HeroInventoryItemInfo item, ProfileHero hero, PlacedItem? worn, bool isAtBag = false)
        => (this.item, this.hero, this.worn, this.isAtBag) = (item, hero, worn, isAtBag);

    public override void OnInit()
    {
        base.OnInit();
        close.SetCallback(() => Hide());
        move.SetCallback(Move);
        merge.Merged = OnMerged;
        disassembly.TakenApart = () =>
        {
            if (worn != null || hero!.heroInventory.CountStored(item.clientId) == 0) Hide();
            else Refresh();
        };
        Refresh();
    }

    private void Refresh()
    {
        if (picture != null) place.RemovePart(picture);
        picture = place.AddPart(new GearShapeComponent(item, PictureRoom, LargestCell).Align(Align.Center));
        title.SetText(() => GearText.GetTitle(item));
        var owned = hero == null ? 0 : HeroInventoryManager.CountToMerge(hero, item);
        rarity.SetText(() => Localization.Get($"Rarity|{item.rarity}") + (GearText.GetKind(item) is { Length: > 0 } kind ? $" · {kind}" : "")
            + (owned > 1 ? $" · x{owned}" : ""));
        card.picture = GearText.GetCardIcon(item);
        card.active = !card.picture.isEmpty;
        effect.SetText(() => item.Describe(hero == null ? null : HeroInventoryManager.gear.FindNext(item)));
        effect.active = effect.text.Length > 0;
        descriptionText.SetText(item.description);
        descriptionText.active = item is not ArtifactInfo; // artifacts are described by their effects
        if (hero == null) rarities.SetInfo(item);
        else rarities.active = false; // the merge panel needs the room, and also shows the next better piece
        needs.SetInfo(item, hero);
        merge.SetInfo(item, hero, worn);
        disassembly.SetInfo(item, hero, worn);
        move.active = isAtBag && (worn == null ? HeroInventoryManager.CanWear(hero!, item) : !worn.isPermanent);
        move.SetText(worn == null ? "Bag|PutIn" : "Bag|TakeOut");
    }

    /// <summary>Puts the piece into the bag or takes it out, as an alternative to dragging it.</summary>
    private void Move()
    {
        var bag = hero!.heroInventory;
        if (worn != null) bag.TakeOut(worn);
        else if (!bag.PutIn(item))
        {
            Tips.Explain(move, "Bag|Full");
            return;
        }
        Sound.Play(Theme.dropSound);
        Hide();
    }

    /// <summary>
    /// Shows the piece that the merge has produced. If the window was opened for a worn piece, the new piece replaces it in the bag.
    /// </summary>
    private void OnMerged(HeroInventoryItemInfo next)
    {
        worn = worn == null ? null : hero!.heroInventory.grid.Find(worn.cells[0]);
        item = next;
        Refresh();
        picture!.motion.Hop();
    }
}
