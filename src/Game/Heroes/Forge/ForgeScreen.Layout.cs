using KX;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI.Components;

namespace VL2.Heroes;

public sealed partial class ForgeScreen
{
    private const float MinColumnWidth = 460, SortHeight = 88, SortPicture = 60, MinRarityWidth = 96, MinRoom = 240;
    private const float CardWidth = 74, CardHeight = 100, ListHeight = 132;

    private readonly ResourcesPanelModule counters = new(ResourceType.Glyphs, ResourceType.Gold);
    private readonly ChestUpgradeComponent leftChest = new();
    private readonly ButtonComponent[] sorts = [.. Enumerable.Range(0, 3).Select(_ => new ButtonComponent())];
    private readonly RarityButtonComponent[] rarities
        = [.. Enum.GetValues<HeroInventoryItemRarity>().Select(rarity => new RarityButtonComponent(rarity))];
    private readonly TextComponent title = new() { role = TextRole.Heading }, rarityName = new() { role = TextRole.Badge };
    private readonly TextComponent explanation = new() { role = TextRole.Small }, workTime = new();
    private readonly TextComponent hooks = new() { role = TextRole.Small, color = Theme.chalk, textAlign = TextAlign.Center };
    private readonly TextComponent levelText = new() { role = TextRole.Strong }, gain = new() { role = TextRole.Small, color = Theme.chalk };
    private readonly SmithLevelsComponent smithLevels = new();
    private readonly ListComponent pieces
        = new() { template = () => new GearPieceComponent(), layout = new GridLayout(GearPieceComponent.Width, Theme.smallGap) };
    private readonly ListComponent cards
        = new() { template = () => new CardItemComponent().Height(CardHeight), layout = new GridLayout(CardWidth, Theme.gap) };
    private readonly CostButtonComponent make = new() { isEssential = true }, grow = new(), buyPlace = new() { isEssential = true };
    private readonly CountdownComponent timeLeft = new() { role = TextRole.Badge };
    private ButtonComponent wait = null!, take = null!;
    private Smithy smithy = null!;

    /// <summary>The smithy is on the left, and the controls for an order are on the right.</summary>
    protected override void BuildLayout(UiBuilder ui)
    {
        foreach (var sort in sorts) sort.icon.Size(SortPicture, SortPicture);
        wait = ui.Button("Smith|Busy");
        wait.isEssential = true; // like the "make" button, which it replaces during the work
        wait.Add(timeLeft.Align(Align.Center));
        take = ui.NextButton("Smith|Take");
        var free = ui.Spacer().MinHeight(MinRoom);
        smithy = new(free);
        var skill = new Group { layout = LineLayout.Column(5) }.Grow();
        foreach (var part in (WindowComponent[])[levelText, smithLevels.Align(Align.Start), gain]) skill.Add(part);
        var lessons = ui.Panel(PanelKind.Wood, ui.Row(skill.Align(Align.Stretch, Align.Center), grow.Align(Align.Center)));
        var room = ui.Column(free, leftChest.Align(Align.Center), lessons);
        var list = new ScrollComponent(ui.Column(pieces, cards)) { maxPreferredHeight = ListHeight };
        var outcome = ui.Panel(ui.Row(title.Grow(), rarityName.Align(Align.Center)), explanation, list.Grow()).Grow();
        outcome.layout = LineLayout.Column(Theme.smallGap);
        outcome.padding = Theme.gap;
        var order = ui.Panel(PanelKind.Wood, ui.Row([.. sorts.Select(sort => sort.MinHeight(SortHeight).Grow())]),
            ui.Columns(MinRarityWidth, rarities), outcome, hooks, ui.Centered(workTime.Align(Align.Center), make, wait, take, buyPlace));
        ui.Page("Smith|Title", ui.Columns(MinColumnWidth, room, order)).Back(new BackButtonComponent()).Corner(counters.Align(Align.Center))
            .Land(smithy);
    }
}

/// <summary>A button to choose a rarity, with the number of the player's shards of this rarity.</summary>
internal sealed class RarityButtonComponent : ButtonComponent
{
    public RarityButtonComponent(HeroInventoryItemRarity rarity)
    {
        var shards = new ResourceEffectItem(ResourceType.ArtifactShards, (int)rarity);
        SetIcon(shards.picture);
        purpose = shards.resource.DescribeWithName;
        explainDisabled = () => Tips.Explain(this, "Smith|NotYet", (int)rarity + 1);
    }

    public void SetInfo(int shards, bool isChosen, bool isReached)
    {
        kind = isChosen ? ButtonKind.Card : ButtonKind.Quiet;
        SetValue($"{shards}");
        SetEnabledState(isReached);
    }
}

/// <summary>A horseshoe for each level of the smith. Levels that unlock a rarity have its colour, and reached ones are opaque.</summary>
internal sealed class SmithLevelsComponent : WindowComponent
{
    private const float Largest = 26, UnknownAlpha = 0.4f;

    private static readonly Color iron = Color.Parse("#d9d2c6");

    private Color[] colors = [];
    private int known;

    public void SetInfo(int known, ForgeTO.ForgeLevelTO[] levels)
    {
        this.known = known;
        colors = [.. levels.Select((level, index) => level.maxRarity > (index > 0 ? levels[index - 1].maxRarity : -1)
            ? GearPictureComponent.GetColor((HeroInventoryItemRarity)level.maxRarity) : iron)];
        InvalidateLayout();
    }

    public override Vector2 Measure(Vector2 available) => new(MathF.Min(available.x, Largest * colors.Length), Largest);

    protected override void Draw(Painter painter)
    {
        var side = MathF.Min(Largest, size.x / int.Max(1, colors.Length));
        var shoe = painter.pictures.Get("smithy/horseshoe");
        for (var i = 0; i < colors.Length; i++)
        {
            var bounds = new Rect(i * side, (size.y - side) / 2, side, side).Inset(1);
            painter.Draw(shoe, bounds, Color.white.WithAlpha(i < known ? 1 : UnknownAlpha), colors[i]);
        }
    }
}
