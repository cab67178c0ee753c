using VL2.Database;

namespace VL2.Content.Rules;

/// <summary>Skills lead only to others of their tree. Elsewhere no link is drawn, and nobody waits for anything.</summary>
internal sealed class HeroTreeLinkRule : RecordRule<HeroPassiveGraph>
{
    public override bool gameCopes => true;

    protected override void Check(HeroPassiveGraph tree)
    {
        var cells = tree.grid.items;
        foreach (var (place, cell) in cells.Index())
            foreach (var next in cell.connections ?? [])
                Expect(Array.Exists(cells, other => other.tag == next), $"grid.items.{place}",
                    $"The skill {next}, to which this one leads, has no place in this tree");
    }
}
