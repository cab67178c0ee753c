using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>
/// Parts made from one template, as many as there are things to show. Parts that are no longer needed wait for the next
/// load instead of being destroyed.
/// </summary>
public class ListComponent : WindowComponent
{
    private const int MadePerFrame = 8;

    private readonly List<WindowComponent> items = [];
    private Action? step;

    public ListComponent() => layout = new LineLayout(true, Theme.smallGap);

    /// <summary>Makes one part.</summary>
    public Func<WindowComponent> template { get; set; } = () => new Group();

    /// <summary>How many parts are shown.</summary>
    public int Count { get; private set; }

    /// <summary>Starts a load: the next parts to be added take the places of those that are there.</summary>
    public void BeginLoad()
    {
        step = null;
        Count = 0;
    }

    /// <summary>Adds a part within a load.</summary>
    public T AddItem<T>() where T : WindowComponent
    {
        if (Count == items.Count) items.Add(AddPart(template()));
        var item = items[Count++];
        if (!item.isVisible) item.SetVisible(true);
        return (T)item;
    }

    /// <summary>Adds a part of its own kind within a load, for lists whose parts differ.</summary>
    public T AddItem<T>(Func<T> template) where T : WindowComponent
    {
        var spare = items.FindIndex(Count, item => item.GetType() == typeof(T));
        var item = spare < 0 ? AddPart(template()) : (T)items[spare];
        if (spare >= 0) items.RemoveAt(spare);
        items.Insert(Count, item);
        Insert(Count++, item);
        if (!item.isVisible) item.SetVisible(true);
        InvalidateLayout();
        return item;
    }

    /// <summary>Ends a load: parts that were not needed vanish.</summary>
    public void EndLoad()
    {
        foreach (var item in items.Skip(Count)) item.SetVisible(false);
    }

    public void Clear()
    {
        BeginLoad();
        EndLoad();
    }

    /// <summary>Shows this many parts, each filled in by the callback.</summary>
    public void Fill<T>(int count, Action<T, int> fill) where T : WindowComponent
    {
        BeginLoad();
        for (var i = 0; i < count; i++) fill(AddItem<T>(), i);
        EndLoad();
    }

    /// <summary>Like <see cref="Fill"/>, a few parts each frame, so that a long list doesn't hold up the picture.</summary>
    public void FillAsync<T>(int count, Action<T, int> fill, Action? onEnd = null) where T : WindowComponent
    {
        BeginLoad();
        EndLoad();
        var batch = isActiveInTree ? MadePerFrame : count; // nobody would see it grow
        step = () =>
        {
            for (var i = 0; i < batch && Count < count; i++)
            {
                var item = AddItem<T>();
                fill(item, Count - 1);
                item.motion.Appear();
            }
            if (Count < count) return;
            step = null;
            onEnd?.Invoke();
        };
        step();
    }

    public T GetItem<T>(int index) where T : WindowComponent
        => index < Count ? (T)items[index] : throw new ArgumentOutOfRangeException(nameof(index), index, $"the list has {Count} items");

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        step?.Invoke();
    }
}
