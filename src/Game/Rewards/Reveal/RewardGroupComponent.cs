using Stage.Particles;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>Several rewards side by side, which appear one after the other.</summary>
internal sealed class RewardGroupComponent : WindowComponent
{
    public const int MaxPerRow = 10;

    /// <summary>The minimum width of a cell, at which its name is still readable.</summary>
    private const float MinCellWidth = 96;
    private const float LongestPause = 0.12f, AllAppear = 1.2f;
    private const int Notes = 6;

    private readonly Cell[] cells;

    /// <param name="largestCell">The width of a cell if there are few rewards.</param>
    public RewardGroupComponent(DropEntry[] entries, float largestCell)
    {
        var columns = int.Min(entries.Length, MaxPerRow);
        var width = float.Clamp((WindowSystem.screen.width - 2 * Theme.screenMargin) / columns - Theme.gap, MinCellWidth, largestCell);
        layout = new FlowLayout(Theme.gap);
        this.MaxWidth(columns * (width + Theme.gap) - Theme.gap);
        cells = Array.ConvertAll(entries, entry => Add(new Cell(entry, width).Width(width)));
    }

    /// <summary>When each reward appears, in seconds, and the action that shows it.</summary>
    public IEnumerable<(float seconds, Action show)> moments => cells.Select((cell, index) => (index * pause, (Action)(() => Show(cell, index))));

    /// <summary>Seconds until all rewards are visible.</summary>
    public float length => cells.Length * pause;

    private float pause => MathF.Min(LongestPause, AllAppear / cells.Length);

    private void Show(Cell cell, int index)
    {
        cell.Appear();
        FindInParents<ScrollComponent>()?.Reveal(new(cell.position.x, cell.position.y, cell.size.x, cell.size.y)); // scrolls if not all fit
        Sound.Play($"gain/{1 + index * Notes / cells.Length}");
    }

    private sealed class Cell : WindowComponent
    {
        private readonly float width;
        private readonly ReceivedCopiesComponent? receivedCopies;
        private readonly Emitter? fountain;

        public Cell(DropEntry entry, float width)
        {
            this.width = width;
            layout = LineLayout.Column(4);
            if (entry.isPlain) fountain = Add(ResourceFountain.Of(entry));
            Fill(Add(new RewardItemComponent(width, hasCaption: true) { origin = entry.isForMedals ? "icon/medal" : default }), entry);
            receivedCopies = ReceivedCopiesComponent.Find(entry)?.Shrink(width);
            if (receivedCopies != null) Add(receivedCopies);
            alpha = 0;
        }

        public void Appear()
        {
            alpha = 1;
            motion.Appear();
            receivedCopies?.Grow();
            fountain?.Play();
        }

        protected override void ArrangeParts()
        {
            base.ArrangeParts();
            fountain?.position = new(width / 2, width / 2);
        }

        /// <summary>Fills a cell. A new card is shown with an amount of 1, because its bar counts the other copies.</summary>
        private static void Fill(RewardItemComponent item, DropEntry entry)
        {
            var thing = entry is { card: not null, isNew: true } ? CraftManager.MakeCargo(entry.kind, entry.id, 1) : entry.cargo;
            item.SetInfo(thing, entry.isUsedUp ? RewardState.Taken : RewardState.Shown);
            if (entry.gear is { } gear) item.SetCallback(() => HeroInventoryDisassembleScreen.Open(gear, onUsed: () => Fill(item, entry)));
        }
    }
}
