using KX;

namespace Stage.Windows;

/// <summary>Parts of a window that come and go. What nobody needs for now waits out of sight, and serves only its own template again.</summary>
public sealed class ObjectPool(WindowObject holder)
{
    private readonly Dictionary<Delegate, Stack<WindowComponent>> idle = [];

    /// <summary>Where each part waits.</summary>
    private readonly Dictionary<WindowComponent, Stack<WindowComponent>> homes = [];

    /// <summary>Makes some parts ahead, which wait until they are needed.</summary>
    public void Preload<T>(Func<T> template, int count) where T : WindowComponent
    {
        for (var i = 0; i < count; i++) Despawn(Make(template));
    }

    /// <summary>Shows a part, which is still as it was left.</summary>
    /// <param name="template">Makes a part. It has to be the same function whenever a part is asked for.</param>
    public T Spawn<T>(Func<T> template) where T : WindowComponent
    {
        var part = idle.GetOrCreateValue(template).TryPop(out var last) ? (T)last : Make(template);
        part.active = true;
        return part;
    }

    /// <summary>Takes back a part that nobody needs for now.</summary>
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
