using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.UI.Components;
using VL2.Views;

namespace VL2.Heroes;

public sealed partial class ForgeScreen
{
    private const float NarrowestColumn = 460, SortHeight = 110, SortPicture = 76, NarrowestRarity = 100, SmithSize = 170;
    private const float CardWidth = 74, CardHeight = 100, ListHeight = 240;

    private readonly ResourcesPanelModule counters = new(ResourceType.Glyphs, ResourceType.Gold);
    private readonly HeroFigure smith = new() { picture = "villager/smith" };
    private readonly LeftChestComponent leftChest = new();
    private readonly ButtonComponent[] sorts = [.. Enumerable.Range(0, 3).Select(_ => new ButtonComponent())];
    private readonly RarityComponent[] rarities = [.. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => new RarityComponent(rarity))];
    private readonly TextComponent title = new() { role = TextRole.Heading }, explanation = new(), workTime = new();
    private readonly TextComponent levelText = new() { role = TextRole.Strong }, gain = new() { textAlign = TextAlign.Center };
    private readonly ListComponent pieces
        = new() { template = () => new KnownPieceComponent(), layout = new GridLayout(KnownPieceComponent.Width, Theme.smallGap) };
    private readonly ListComponent cards
        = new() { template = () => new CardItemComponent().Height(CardHeight), layout = new GridLayout(CardWidth, Theme.gap) };
    private readonly CostButtonComponent make = new() { isWay = true }, grow = new(), buyPlace = new();
    private readonly CountdownComponent timeLeft = new() { role = TextRole.Badge };
    private ButtonComponent wait = null!, take = null!;

    protected override void BuildLayout(Ui ui)
    {
        foreach (var sort in sorts) sort.icon.Size(SortPicture, SortPicture);
        wait = ui.Button("Smith|Busy");
        wait.Add(timeLeft.Align(Align.Center));
        take = ui.NextButton("Smith|Take");
        var choice = ui.Panel(PanelKind.Wood,
            ui.Row(smith.Size(SmithSize, SmithSize), leftChest.Grow().Align(Align.Stretch, Align.Center)),
            ui.Row([.. sorts.Select(sort => sort.MinHeight(SortHeight).Grow())]),
            ui.Grid(NarrowestRarity, rarities),
            ui.Centered(levelText.Align(Align.Center), grow), gain);
        var list = new ScrollComponent(ui.Column(pieces, cards)) { mostWanted = ListHeight };
        var outcome = ui.Panel(title, explanation, list.Grow(), ui.Centered(workTime.Align(Align.Center), make, wait, take, buyPlace));
        ui.Page("Smith|Title", ui.Columns(NarrowestColumn, choice, outcome)).Back(new BackButtonComponent()).Corner(counters.Align(Align.Center));
    }
}
