/*
 * Checks the order, the links and the memory use of ObjectPool with items that carry their own
 * next, prev and root links. As the links are inside the item, it can stand in one list at a time,
 * and the tests read them directly to see where an item is. Each test builds its own pool, so they
 * share no state.
 */
using VL2.Extensions;

namespace Simulation.Tests.Extensions;

public class ObjectPoolTests
{
    [Fact]
    public void TheLastItemReturnedIsTheNextHandedOut()
    {
        var pool = new ObjectPool<Unit>(2);
        // The pool starts with two items, so the third has to be made on demand.
        var (a, b, made) = (pool.Allocate(), pool.Allocate(), pool.Allocate());
        Assert.Equal(3, new[] { a, b, made }.Distinct().Count());
        Assert.Empty(pool);

        // Returning a twice must not list it twice: the pool then reads a, b and hands out a
        // first.
        pool.Deallocate(a);
        pool.Deallocate(b);
        pool.Deallocate(a);
        Assert.Equal([a, b], pool);
        Assert.Same(a, pool.Allocate());
        Assert.True(a is { next: null, prev: null, root: null });
    }

    [Fact]
    public void AChainHoldsNewItemsBeforeReusedOnes()
    {
        var pool = new ObjectPool<Unit>(2);
        // Copies the idle items in pool order before Allocate links them into a chain.
        Unit[] free = [.. pool];
        Assert.Null(pool.Allocate(0));
        Assert.Null(pool.Allocate(-1));

        // Three wanted and two idle: one is made and heads the chain made, free[0], free[1], null.
        var made = pool.Allocate(3)!;
        Assert.DoesNotContain(made, free);
        Assert.Same(free[0], made.next);
        Assert.Same(made, free[0].prev);
        Assert.Same(free[1], free[0].next);
        Assert.Null(free[1].next);
        Assert.Empty(pool);
    }

    [Fact]
    public void AWholeListIsTakenBackWithoutAllocating()
    {
        var pool = new ObjectPool<Unit>(100);
        var list = new IntrusiveList<Unit>();
        // The first round gets one-time allocations over before the bytes are counted.
        MoveAllThereAndBack();

        var before = GC.GetAllocatedBytesForCurrentThread();
        MoveAllThereAndBack();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.True(list.IsEmpty);
        Assert.Equal(100, pool.Distinct().Count());

        void MoveAllThereAndBack()
        {
            for (var unit = pool.Allocate(100); unit != null;)
            {
                // Read before AddLast, which relinks the unit and would lose the rest of the
                // chain.
                var next = unit.next;
                list.AddLast(unit);
                unit = next;
            }
            pool.Deallocate(list);
        }
    }

    private class Unit : IntrusiveList<Unit>.Item;
}
