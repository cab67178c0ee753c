/*
 * Checks that Shuffle follows the seed of GlobalRandom and loses or repeats no item, which sorting
 * the result back to 0 to 19 shows.
 */
using KX.Engine;

namespace Kx.Tests.Collections;

public class EnumerableExtensionsTests
{
    [Fact]
    public void ShufflesAllItemsInAnOrderThatASeedRepeats()
    {
        int[] Draw()
        {
            GlobalRandom.Seed(3);
            return [.. Enumerable.Range(0, 20).Shuffle()];
        }
        var order = Draw();
        Assert.Equal(order, Draw());
        Assert.NotEqual(order, order.Order());
        Assert.Equal(Enumerable.Range(0, 20), order.Order());
    }
}
