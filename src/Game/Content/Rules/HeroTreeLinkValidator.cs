using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>Skills can lead only to other skills of the same tree. Links to anything else aren't drawn, and have no effect.</summary>
internal sealed class HeroTreeLinkValidator : RecordValidator<HeroPassiveGraph>
{
    public override bool isWarning => true;

    protected override void Check(HeroPassiveGraph tree)
    {
        var cells = tree.grid.items;
        foreach (var (place, cell) in cells.Index())
            foreach (var next in cell.connections ?? [])
                Expect(Array.Exists(cells, other => other.tag == next), $"grid.items.{place}",
                    $"The skill {next}, to which this one leads, has no place in this tree");
    }
}
