using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>Sells another cell of a bag. Each costs more than the previous one.</summary>
public sealed class HeroInventoryBuyNewCellScreen : Container
{
    private const float Width = 520;

    private readonly CostButtonComponent buy = new();
    private ProfileHero hero = null!;
    private HeroInventoryCellPosition cell;

    private int fromLevel => hero.heroInventory.grid.locked.GetValueOrDefault(cell);

    public static void Open(ProfileHero hero, HeroInventoryCellPosition cell)
        => WindowSystem.Show<HeroInventoryBuyNewCellScreen>(screen => (screen.hero, screen.cell) = (hero, cell));

    public override void OnInit()
    {
        base.OnInit();
        buy.SetInfo([new CostTO { currency = new(Currency.Gold, hero.heroInventory.cellPrice) }]);
        buy.SetText("Bag|Open");
        buy.SetCallback(Buy);
    }

    protected override void BuildLayout(UiBuilder ui)
    {
        var text = ui.Text();
        var canBuy = hero.level >= fromLevel;
        text.SetText(canBuy ? "Bag|Cell" : "Bag|CellLevel", fromLevel);
        var later = ui.Button("Common|Later");
        later.SetCallback(() => Hide());
        buy.active = canBuy;
        ui.Popup(Width, new BackpackComponent(new BagPreview(hero, cell)).Align(Align.Center), text, ui.Centered(later, buy));
        ui.Module(new BackgroundCloseable());
    }

    private void Buy() => new Purchase<HeroInventoryBuyCellResponseTO>(buy)
    {
        request = callback => NetworkManager.BuyInventoryCell(hero.heroId, cell.row, cell.column, callback),
    }.Start(hasWorked =>
    {
        if (!hasWorked) return;
        Sound.Play(Theme.dropSound);
        Hide();
    });

    /// <summary>A small view of the bag, in which the cell is highlighted.</summary>
    private sealed class BagPreview : HeroInventoryComponent
    {
        private const float CellSize = 58;

        private readonly HeroInventoryCellPosition cell;

        public BagPreview(ProfileHero hero, HeroInventoryCellPosition cell) : base(CellSize)
        {
            this.cell = cell;
            SetInfo(hero.heroInventory.grid, hero.level);
        }

        public override bool takesPointer => false;

        protected override void DrawOver(Painter painter)
        {
            base.DrawOver(painter);
            Frame(painter, cell, Theme.accent);
        }
    }
}
