using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Merges several equal pieces of gear into a better one.</summary>
internal sealed class MergeComponent : PanelComponent
{
    private const float Cell = 34, ArrowSize = 30, LeastText = 44;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Gear|MergeWorn", text = "Gear|MergeWornText", buttonOk = "Gear|Merge", buttonCancel = "Common|Cancel",
    };

    private readonly Group way = new() { layout = LineLayout.Row(Theme.gap, Align.Center) };
    private readonly TextComponent text = new() { role = TextRole.Strong, textAlign = TextAlign.Center };
    private readonly CostButtonComponent button = new();

    /// <summary>Leads to the market if the player needs more pieces for the merge.</summary>
    private readonly ButtonComponent market = new();

    /// <summary>
    /// Opens the page of the hero. This button replaces the merge button while the hero's level is too low. It shows only a portrait, because the
    /// text beside it needs the room.
    /// </summary>
    private readonly ButtonComponent toHero = new() { meaning = "Resource|ToHero" };
    private HeroInventoryItemInfo item = null!;
    private ProfileHero hero = null!;
    private PlacedItem? worn;

    public MergeComponent() : base(PanelKind.Wood)
    {
        layout = LineLayout.Row(Theme.gap, Align.Center);
        padding = (Theme.gap, Theme.smallGap);
        Add(way);
        Add(text.Grow().MinWidth(LeastText));
        Add(button);
        button.SetText("Gear|Merge");
        button.SetCallback(Ask);
        Add(market).SetText("Gear|Market");
        market.SetIcon("icon/stall");
        market.SetCallback(() => HomeScreen.current?.OpenShop(MarketSection.Gear));
        Add(toHero).SetCallback(() =>
        {
            window!.Hide();
            HomeScreen.current?.Visit(hero.heroId);
        });
    }

    /// <summary>Called with the piece that the merge has produced.</summary>
    public Action<HeroInventoryItemInfo>? Merged { get; set; }

    private HeroInventoryItemInfo? next => HeroInventoryManager.gear.FindNext(item);

    /// <summary>The number of pieces like this one that no hero wears.</summary>
    private int stored => hero.heroInventory.CountStored(item.clientId);

    public void SetInfo(HeroInventoryItemInfo item, ProfileHero? hero, PlacedItem? worn)
    {
        var rules = HeroInventoryManager.FindMerge(item);
        active = hero != null && rules != null && worn?.isPermanent != true;
        if (!active) return;
        this.item = item;
        this.hero = hero!;
        this.worn = worn;
        foreach (var part in way.Children.OfType<WindowObject>().ToArray()) way.RemovePart(part);
        way.AddPart(MakePicture(item));
        way.AddPart(new ImageComponent { picture = "icon/arrow" }.Size(ArrowSize, ArrowSize));
        way.AddPart(MakePicture(next!));
        var (owned, isGrown) = (HeroInventoryManager.CountToMerge(hero!, item), hero!.level >= rules!.requiredLevel);
        if (!isGrown) text.SetText("Gear|MergeLevel", rules.requiredLevel);
        else text.SetValue($"{int.Min(owned, rules.amount)}/{rules.amount}");
        button.SetInfo([rules.price!]);
        button.SetEnabledState(HeroInventoryManager.CanMerge(hero, item));
        market.active = isGrown && owned < rules.amount && SocialUtils.player.features.IsOpen(FeatureId.Shop);
        toHero.active = !isGrown;
        toHero.SetIcon(hero.info!.GetLook().GetIconResource(IconSize.Small));
        button.active = isGrown && !market.active;
    }

    /// <summary>Merges the pieces. Asks for confirmation first if this would use up worn pieces other than the shown one.</summary>
    private void Ask()
    {
        var fromBag = HeroInventoryManager.FindMerge(item)!.amount - stored - (worn == null ? 0 : 1);
        if (fromBag <= 0) Merge();
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.textParameters = [fromBag];
            popup.OnParametersPass(question, Merge);
        });
    }

    private void Merge()
    {
        var result = next!;
        new Purchase<ModelTO>(button)
        {
            request = callback => hero.heroInventory.sync.SyncInventory(
                mergeItem: new() { clientId = item.clientId, uniqueId = worn?.uniqueId ?? 0 }, callback: callback),
        }.Start(hasWorked =>
        {
            if (!hasWorked) return;
            Sound.Play("hero/level-up");
            Merged?.Invoke(result);
        });
    }

    private static GearPictureComponent MakePicture(HeroInventoryItemInfo item)
    {
        var picture = new GearPictureComponent(Cell);
        picture.SetInfo(item);
        return picture;
    }
}
