using KX;
using KX.Events;

namespace Kx.Tests.Events;

public class SimpleValueEventTests
{
    private readonly List<int> heard = [];

    [Fact]
    public void HoldsAListOnlyWhileSomebodyListens()
    {
        ListPoolBase.Destroy();
        var pooled = ListPool<Action<int>>.Get();
        ListPool<Action<int>>.Release(pooled);

        SimpleValueEvent<int> changed = default;
        changed.Invoke(0);
        changed.AddListener(heard.Add);
        Assert.Single(pooled);
        changed.Invoke(1);
        changed.RemoveListener(heard.Add);

        Assert.Equal([1], heard);
        Assert.Equal(0, changed.Count());
        Assert.Empty(pooled);
    }

    [Fact]
    public void AListenerMayRemoveItself()
    {
        SimpleValueEvent changed = default;
        changed.AddListenerDistinct(Once);
        changed.AddListenerDistinct(Once);
        changed.AddListener(() => heard.Add(2));
        changed.Invoke();
        changed.Invoke();
        Assert.Equal([1, 2, 2], heard);

        changed.RemoveAllListeners();
        Assert.Equal(0, changed.Count());

        void Once()
        {
            heard.Add(1);
            changed.RemoveListener(Once);
        }
    }
}
