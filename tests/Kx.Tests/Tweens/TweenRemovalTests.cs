/*
 * Checks how tweens leave a Tweener by tag, text, MultiTag or group, and what listeners may do to
 * it during Update. Start adds a tween of one second that writes its name to heard at each update,
 * and its name with "cancelled" when it is cancelled. The remove methods return their count at
 * once, but the cancel listeners run only in the next Update, so the tests look at heard before
 * and after one.
 */
using KX;

namespace Kx.Tests.Tweens;

public class TweenRemovalTests
{
    private readonly Tweener tweener = new();
    private readonly List<string> heard = [];
    private readonly object tag = new();
    private readonly object group = new();

    [Fact]
    public void TweensLeaveByTagTextSeveralTagsOrGroup()
    {
        Start("object").tag(tag);
        // The tag is not a string itself; it is found by the text it turns into.
        Start("text").tag(new System.Text.StringBuilder("text"));
        Start("several").tag(new Tweener.MultiTag(tag, group));
        Start("group").tag(this, group);
        Start("none");

        Assert.True(tweener.hasTag(tag));
        // Only the tween tagged with this object counts, not the one whose MultiTag contains it.
        Assert.Equal(1, tweener.removeTweens(tag));
        Assert.Equal(1, tweener.removeTweens("text"));
        // One of two tags is not enough to match. The next call succeeds with a new MultiTag, so
        // the tags inside are compared and not the instance.
        Assert.Equal(0, tweener.removeTweens(new Tweener.MultiTag(tag)));
        Assert.Equal(1, tweener.removeTweens(new Tweener.MultiTag(tag, group)));
        Assert.Equal(1, tweener.removeGroup(group));
        Assert.Empty(heard);

        tweener.Update(0.1f);
        Assert.Equal(["object cancelled", "text cancelled", "several cancelled", "group cancelled", "none"], heard);
        Assert.False(tweener.hasTag(tag));
    }

    [Fact]
    public void NothingIsNoTag()
    {
        Start("none");
        Start("several").multiTag(new(tag));
        // The typed nulls choose the overloads for object and for string. Null must match nothing,
        // not even the tween without a tag.
        object? missing = null;
        Assert.Equal(0, tweener.removeTweens(missing) + tweener.removeTweens((string?)null) + tweener.removeGroup(null));
    }

    [Fact]
    public void ANewTweenWithTheTagOfRemovedOnesStays()
    {
        Start("old").tag(tag);
        tweener.removeTweens(tag);
        // The removed tween is still waiting for its cancellation here, so the removal must not
        // extend to tweens that get the same tag later.
        Start("new").tag(tag);
        tweener.Update(0.1f);
        Assert.Equal(["old cancelled", "new"], heard);
    }

    [Fact]
    public void ACompletedTweenIsNotCancelledAnyMore()
    {
        Start("done").tag(tag);
        // One second is the whole duration, so the tween completes here and the later removal
        // finds nothing to cancel.
        tweener.Update(1);
        tweener.removeTweens(tag);
        tweener.Update(1);
        Assert.Equal(["done"], heard);
    }

    [Fact]
    public void TweensThatListenersStartWaitForTheNextPass()
    {
        // The count limits this to a single new tween. It is added during the first pass but gets
        // its first update in the second.
        Start("first").onUpdate((_, _) => { if (tweener.GetTweens().Count == 1) Start("second"); });
        tweener.Update(0.1f);
        Assert.Equal(["first"], heard);
        tweener.Update(0.1f);
        Assert.Equal(["first", "first", "second"], heard);
    }

    [Theory]
    [InlineData("begin")]
    [InlineData("update")]
    [InlineData("last update")]
    [InlineData("complete")]
    [InlineData("cancel")]
    public void ListenersMayClearEverythingAndStartAnew(string moment)
    {
        // With a duration of 0.1 the first update is also the last one, which the cases for the
        // last update and completion need; the others must still be running.
        var first = tweener.addTween("first", moment is "last update" or "complete" ? 0.1f : 1, 0, 1);
        if (moment == "begin") first.onBegin(Restart);
        else if (moment == "complete") first.onComplete(Restart);
        else if (moment == "cancel") first.tag(tag).onCancel(Restart);
        else first.onUpdate((_, _) => Restart());
        // This tween is cleared before its turn, so neither an update nor a cancellation of it may
        // be heard.
        Start("never");
        // Only the cancel case has set the tag, so in the other cases this removes nothing.
        tweener.removeTweens(tag);

        tweener.Update(0.1f);
        Assert.Empty(heard);
        tweener.Update(0.1f);
        Assert.Equal(["again", "and again"], heard);
        // The restart must yield two separate tweens; one object handed out twice would mix up
        // their listeners.
        Assert.NotSame(tweener.GetTweens()[0], tweener.GetTweens()[1]);

        void Restart()
        {
            // Clearing drops the tweens without calling their cancel listeners, unlike removal or
            // Destroy.
            tweener.ClearAll();
            Start("again");
            Start("and again");
        }
    }

    [Fact]
    public void AnErrorInAListenerReachesTheCallerAndSparesTheOthers()
    {
        var fails = true;
        // This listener is added to the one from Start and runs after it, so "first" is heard even
        // in the pass that fails. The tween "second" is not reached in that pass but stays for the
        // next.
        Start("first").onUpdate((_, _) => { if (fails) throw new InvalidOperationException(); });
        Start("second");
        Assert.Throws<InvalidOperationException>(() => tweener.Update(0.1f));
        fails = false;
        tweener.Update(0.1f);
        Assert.Equal(["first", "first", "second"], heard);
    }

    [Fact]
    public void ADestroyedTweenerCancelsItsTweens()
    {
        Start("one");
        // Destroy calls the cancel listeners at once, without waiting for another Update.
        tweener.Destroy();
        Assert.Equal(["one cancelled"], heard);
    }

    private Tweener.Tween<string> Start(string name)
        => tweener.addTween(name, 1, 0, 1).onUpdate((_, _) => heard.Add(name)).onCancel(() => heard.Add(name + " cancelled"));
}
