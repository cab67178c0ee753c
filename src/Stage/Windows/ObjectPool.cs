using KX;

namespace Stage.Windows;

/// <summary>Reuses parts of a window. Unused parts are hidden and kept for the same template.</summary>
public sealed class ObjectPool(WindowObject holder)
{
    private readonly Dictionary<Delegate, Stack<WindowComponent>> idle = [];

    /// <summary>The stack to which each part returns.</summary>
    private readonly Dictionary<WindowComponent, Stack<WindowComponent>> homes = [];

    /// <summary>Creates some parts in advance.</summary>
    public void Preload<T>(Func<T> template, int count) where T : WindowComponent
    {
        for (var i = 0; i < count; i++) Despawn(Make(template));
    }

    /// <summary>Shows an unused part, or a new one if there is none. A part that was used before still has its old content.</summary>
    /// <param name="template">Creates a new part. Parts are only reused if the same delegate is passed again.</param>
    public T Spawn<T>(Func<T> template) where T : WindowComponent
    {
        var part = idle.GetOrCreateValue(template).TryPop(out var last) ? (T)last : Make(template);
        part.active = true;
        return part;
    }

    /// <summary>Hides a part until it is needed again.</summary>
    public void Despawn(WindowComponent part)
    {
        part.active = false;
        if (!homes[part].Contains(part)) homes[part].Push(part);
    }

    private T Make<T>(Func<T> template) where T : WindowComponent
    {
        var part = holder.AddPart(template());
        homes[part] = idle.GetOrCreateValue(template);
        return part;
    }
}
