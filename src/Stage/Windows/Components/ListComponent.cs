using Stage.Windows.Layout;

namespace Stage.Windows.Components;

/// <summary>A list of parts created from the same template. Unneeded parts are hidden and reused at the next load.</summary>
public class ListComponent : WindowComponent
{
    /// <summary>The most parts that <see cref="Fill"/> shows, because a number from a server could be in the billions.</summary>
    private const int Most = 2000;

    private readonly List<WindowComponent> items = [];
    private readonly List<SharedFontSize> texts = [];

    public ListComponent() => layout = LineLayout.Column(Theme.smallGap);

    /// <summary>Creates one part.</summary>
    public Func<WindowComponent> template { get; set; } = () => new Group();

    /// <summary>The number of visible parts.</summary>
    public int Count { get; private set; }

    /// <summary>Starts a load: parts added from now on reuse the existing ones.</summary>
    public void BeginLoad() => Count = 0;

    /// <summary>Adds a part within a load.</summary>
    public T AddItem<T>() where T : WindowComponent
    {
        if (Count == items.Count)
        {
            items.Add(AddPart(template()));
            SharedFontSize.Join(items[^1], texts);
        }
        var item = items[Count++];
        if (!item.isVisible) item.SetVisible(true);
        return (T)item;
    }

    /// <summary>Ends a load and hides the parts that weren't reused.</summary>
    public void EndLoad()
    {
        foreach (var item in items.Skip(Count)) item.SetVisible(false);
    }

    /// <summary>Shows this many parts, each filled in by the callback.</summary>
    public void Fill<T>(int count, Action<T, int> fill) where T : WindowComponent
    {
        BeginLoad();
        for (var i = 0; i < int.Min(count, Most); i++) fill(AddItem<T>(), i);
        EndLoad();
    }

    public T GetItem<T>(int index) where T : WindowComponent
        => index < Count ? (T)items[index] : throw new ArgumentOutOfRangeException(nameof(index), index, $"the list has {Count} items");
}
