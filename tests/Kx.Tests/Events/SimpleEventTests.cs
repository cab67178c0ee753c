using KX.Events;

namespace Kx.Tests.Events;

public class SimpleEventTests
{
    private readonly Said said = new();
    private readonly List<string> heard = [];

    [Fact]
    public void ListenersHearInOrderAndAsOftenAsTheyWereAdded()
    {
        said.AddListener(HearFirst);
        said.AddListener(HearSecond);
        said.AddListener(HearFirst);
        said.AddListener(null);
        said.Invoke("a");
        Assert.Equal(["1a", "2a", "1a"], heard);

        said.AddListenerDistinct(HearFirst);
        Assert.Equal([HearSecond, HearFirst, HearFirst], said.GetListeners());

        said.RemoveListener(HearFirst);
        said.RemoveListener(text => heard.Add(text));
        Assert.Equal(2, said.Count());

        said.RemoveAllListeners();
        Assert.Equal(0, said.Count());
    }

    [Fact]
    public void ChangesDuringAnInvocationCountFromTheNextOn()
    {
        said.AddListener(Once);
        said.AddListener(HearFirst);
        said.Invoke("a");
        said.Invoke("b");
        Assert.Equal(["once", "1a", "2b"], heard);

        void Once(string text)
        {
            heard.Add("once");
            said.RemoveListener(Once);
            said.RemoveListener(HearFirst);
            said.AddListener(HearSecond);
        }
    }

    [Fact]
    public void AListenerMayRaiseTheSameEventAgain()
    {
        said.AddListener(text => { if (text == "outer") said.Invoke("inner"); });
        said.AddListener(heard.Add);
        said.Invoke("outer");
        Assert.Equal(["inner", "outer"], heard);
    }

    [Fact]
    public void AnErrorReachesTheCallerAndLeavesTheEventIntact()
    {
        var fails = true;
        said.AddListener(_ => { if (fails) throw new InvalidOperationException(); });
        said.AddListener(heard.Add);
        Assert.Throws<InvalidOperationException>(() => said.Invoke("a"));
        fails = false;
        said.Invoke("b");
        Assert.Equal(["b"], heard);
    }

    [Fact]
    public void AllArgumentsArriveInOrder()
    {
        var moved = new Moved();
        moved.AddListener((a, b, c, d, e) => heard.Add($"{a} {b} {c} {d} {e}"));
        moved.Invoke(1, 2, 3, 4, 5);
        Assert.Equal(["1 2 3 4 5"], heard);
    }

    private void HearFirst(string text) => heard.Add("1" + text);
    private void HearSecond(string text) => heard.Add("2" + text);

    private sealed class Said : SimpleEvent<string>;
    private sealed class Moved : SimpleEvent<int, int, int, int, int>;
}
