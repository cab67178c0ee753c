/*
 * Checks EventsAction when listeners come, go or fail during a call, and how CallbackTable then
 * finds those that nobody removed. The listeners write to one list, whose order shows who was
 * called and when. CallbackTable.enabled is static, so Dispose switches it off for the other
 * tests.
 */
using KX;

namespace Kx.Tests.Events;

public sealed class EventsActionTests : IDisposable
{
    private readonly List<string> heard = [];

    public void Dispose() => CallbackTable.enabled = false;

    [Fact]
    public void ListenersCanBeAddedAndRemovedDuringCall()
    {
        var events = new EventsAction<char, string>();
        events.Register('a', EndOther);
        events.Register('a', Other);
        events.Register('b', EndOther);
        // EndOther is registered under two of the keys but runs once. It removes Other before its
        // turn, and Late, added meanwhile, has to wait for the next call.
        events.Call("news", 'a', 'b', 'c');
        Assert.Equal(["EndOther news"], heard); // each listener is called once, and none after its removal
        events.Call("more", 'a');
        Assert.Equal(["EndOther news", "EndOther more", "Late more"], heard);

        void Other(string news) => heard.Add("Other " + news);
        void Late(string news) => heard.Add("Late " + news);

        void EndOther(string news)
        {
            heard.Add("EndOther " + news);
            events.Unregister('a', Other);
            if (heard.Count == 1) events.Register('a', Late);
        }
    }

    [Fact]
    public void HandledListenerErrorDoesntStopOtherListeners()
    {
        // The handler writes to the same list, so "news" after "broken" shows that the call went
        // on.
        var events = new EventsAction<char, string>(error => heard.Add(error.Message));
        events.Register('a', _ => throw new FormatException("broken"));
        events.Register('a', heard.Add);
        events.Call("news", 'a');
        Assert.Equal(["broken", "news"], heard);
    }

    [Fact]
    public void CallbackTableFindsForgottenListeners()
    {
        var events = new EventsAction<char, string>();
        events.Register('a', heard.Add); // before the table is enabled
        CallbackTable.enabled = true;
        events.Register('a', heard.Add);
        events.Register('b', heard.Add);
        for (var i = 0; i < 2; i++) Forget(events);
        events.Unregister('b', heard.Add);
        var (path, count) = CallbackTable.Analyze().First();
        // The table counts by the place of registration: Forget registered twice, and the test
        // itself has one left under 'a'. The one from before enabling isn't counted, and the one
        // under 'b' is gone.
        Assert.Equal(2, count);
        Assert.Contains(nameof(Forget), path);
        Assert.Equal(2, CallbackTable.Analyze().Count);
    }

    private static void Forget(EventsAction<char, string> events) => events.Register('c', _ => { });
}
