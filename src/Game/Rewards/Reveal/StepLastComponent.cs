using KX;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Rewards;

/// <summary>The last step: the sum of everything that was won.</summary>
internal sealed class StepLastComponent : RevealStep
{
    /// <summary>The sizes of a cell: the largest one, and the least in which the name below it can be read.</summary>
    private const float LargeCell = 150, SmallCell = 96;
    private const float LongestPause = 0.12f, AllAppear = 1.2f;
    private const int MostInRow = 10, Notes = 6;

    private readonly int count;

    public StepLastComponent(DropEntry[] entries)
    {
        count = entries.Length;
        shine = ShineColors.Of(entries[^1]);
        layout = LineLayout.Column(Theme.gap, Align.Center);
        padding = roomForButtons;
        Write(TextRole.Title).SetText("Reveal|Sum");
        Add(new ScrollComponent(FillGrid(entries)).Align(Align.Center));
        if (count <= MostInRow) Explain(this, entries, length); // more rows need all the room
    }

    public override int thingCount => 0;
    public override Color shine { get; }

    protected override float length => count * pause;

    private float pause => MathF.Min(LongestPause, AllAppear / count);

    private Group FillGrid(DropEntry[] entries)
    {
        var columns = int.Min(count, MostInRow);
        var width = float.Clamp((WindowSystem.screen.width - 2 * Theme.screenMargin) / columns - Theme.gap, SmallCell, LargeCell);
        var grid = new Group { layout = new FlowLayout(Theme.gap) }.MaxWidth(columns * (width + Theme.gap) - Theme.gap);
        for (var i = 0; i < count; i++)
        {
            var place = grid.Add(new Group { layout = LineLayout.Column(4) }.Width(width));
            Show(place.Add(new RewardItemComponent(width, hasCaption: true)), entries[i]);
            var growth = GrowthComponent.Find(entries[i])?.Shrink(width);
            if (growth != null) place.Add(growth);
            place.alpha = 0;
            var note = 1 + i * Notes / count;
            At(i * pause, () =>
            {
                place.alpha = 1;
                place.motion.Appear();
                growth?.Grow();
                place.FindUp<ScrollComponent>()!.Reveal(new(place.position.x, place.position.y, width, place.size.y)); // where not all have room
                Sound.Play($"gain/{note}");
            });
        }
        return grid;
    }

    /// <summary>
    /// Fills a cell. A new card is one thing, however many copies came beside it: its bar counts these. A press on a piece of gear shows what can be
    /// made of it, and what has become something else is ticked off.
    /// </summary>
    private static void Show(RewardItemComponent cell, DropEntry entry)
    {
        var thing = entry is { card: not null, isNew: true } ? CraftManager.MakeCargo(entry.kind, entry.id, 1) : entry.cargo;
        cell.SetInfo(thing, entry.isUsedUp ? RewardState.Taken : RewardState.Shown);
        if (entry.gear is { } gear) cell.SetCallback(() => HeroInventoryDisassembleScreen.Open(gear, onUsed: () => Show(cell, entry)));
    }

    private TextComponent Write(TextRole role) => Add(new TextComponent { role = role, textAlign = TextAlign.Center, maxLines = 2, bestFit = true });
}
