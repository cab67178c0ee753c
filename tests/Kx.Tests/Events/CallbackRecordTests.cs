/*
 * Checks that EventsAction calls the callbacks of a key, and that SimpleEventDebug records who
 * added one.
 */
using KX.Events;

namespace Kx.Tests.Events;

public class CallbackRecordTests
{
    private int calls;

    [Fact]
    public void CallsWhatIsRegisteredUnderAKey()
    {
        var events = new EventsAction<string>();
        events.Register("a", Count);
        events.Register("a", null);
        // Count is now there twice and null doesn't count, so a call adds 2. Unregistering it
        // below takes away only one of them.
        events.Register("a", Count);
        events.Register("b", Count);
        events.Call("a");
        events.Call("unknown");
        Assert.Equal(2, calls);

        events.Unregister("a", Count);
        events.Unregister("b");
        events.Call("a");
        events.Call("b");
        Assert.Equal(3, calls);
    }

    [Fact]
    public void TheDebugRecordTellsWhoAddedACallback()
    {
        Action callback = Count;
        SimpleEventDebug.AddListener(callback);
        var item = Assert.Single(SimpleEventDebug.GetActions());
        Assert.Same(callback, item.GetMethod());
        Assert.Contains(nameof(TheDebugRecordTellsWhoAddedACallback), item.trace);

        // This makes a new delegate, so the record has to be found by equality, not by reference.
        SimpleEventDebug.RemoveListener(Count);
        Assert.Empty(SimpleEventDebug.GetActions());
        GC.KeepAlive(callback);
    }

    private void Count() => calls++;
}
