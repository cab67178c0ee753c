using KX;
using VL2.Learning;

namespace Game.Tests.Learning;

public class GraphTests
{
    /// <summary>A link bends around nodes that are in its way, towards the middle of the graph.</summary>
    [Theory]
    [InlineData(2, 0, 1f, 0.5f)]
    [InlineData(2, 1, null, null)]
    [InlineData(1, 0, null, null)]
    public void LinksLeadAroundOtherNodes(int column, int row, float? bendColumn, float? bendRow)
    {
        Stone first = new(0, 0), between = new(1, 0), last = new(column, row);
        Stone[] all = column == 1 ? [first, last] : [first, between, last];
        var graph = new Graph<Stone>(all);
        graph.Place(new(3, 3), stone => stone.at);
        Assert.Equal(bendColumn is { } x ? new Vector2(x, bendRow!.Value) : null, graph.GetBend(first, last));
    }

    private sealed class Stone(int column, int row) : GraphNode<Stone>
    {
        public readonly Vector2 at = new(column, row);

        public override bool isReached => false;
    }
}
