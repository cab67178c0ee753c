/*
 * Checks how CallbackTable hands out slots, and how the actions of KX.Callbacks call their
 * listeners and give back their slot. The table is shared by the whole process, so tests compare
 * its count with the one they started from. The constructor collects garbage first, or finalizers
 * of earlier actions could change that count during a test.
 */
using System.Runtime.CompilerServices;
using KX.Callbacks;

namespace Kx.Tests.Callbacks;

public class CallbackTableTests
{
    private readonly List<int> heard = [];

    public CallbackTableTests() => Collect();

    [Fact]
    public void TheSlotFreedLastIsUsedFirst()
    {
        var before = CallbackTable.Count;
        // ToArray runs the registrations once. Without it, each walk over the sequence would
        // register three more.
        var slots = Enumerable.Range(0, 3).Select(_ => CallbackTable.Register<System.Action>(null)).ToArray();
        Assert.Equal(before + 3, CallbackTable.Count);
        Assert.Equal(3, Assert.Single(CallbackTable.Analyze(), made => made.Key.Contains(nameof(TheSlotFreedLastIsUsedFirst))).Value);

        CallbackTable.Unregister(slots[0]);
        CallbackTable.Unregister(slots[2]);
        Assert.Null(CallbackTable.GetHolder(slots[2]));
        Assert.Equal(slots[2], CallbackTable.Register<System.Action>(null));
        Assert.Equal(slots[0], CallbackTable.Register<System.Action>(null));
        foreach (var slot in slots) CallbackTable.Unregister(slot);
        Assert.Equal(before, CallbackTable.Count);
    }

    [Fact]
    public void AnActionCallsItsListeners()
    {
        var action = new KX.Callbacks.Action<int>(heard.Add);
        var same = action;
        action += AddAnother;
        action.Invoke(1);
        Assert.Same(same, action);
        Assert.Equal([1, 1], heard);

        action -= AddAnother;
        // AddAnother has already added heard.Add a second time, so this adds nothing and 2 is
        // heard twice, not three times.
        action.AddListenerDistinct(heard.Add);
        action.Invoke(2);
        Assert.Equal([1, 1, 2, 2], heard);

        // Called in the same walk.
        void AddAnother(int value) => action.AddListener(heard.Add);
    }

    [Fact]
    public void AnActionThatIsGoneFreesItsSlot()
    {
        var before = CallbackTable.Count;
        MakeAndForget();
        Collect();
        Assert.Equal(before, CallbackTable.Count);
    }

    private static void Collect()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }

    /// <summary>
    /// If this were inlined, the caller's frame could keep the action reachable during the
    /// collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static void MakeAndForget() => new KX.Callbacks.Action(() => { }).Invoke();
}
