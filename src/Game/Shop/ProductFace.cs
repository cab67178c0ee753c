using Stage.Windows;

namespace VL2.Shop;

/// <summary>Shows a product in a way of its own.</summary>
public abstract record ProductFace
{
    /// <param name="fill">Has to say all that there is to see: the part may have shown something else before.</param>
    public static ProductFace Of<T>(Action<T> fill) where T : WindowComponent, new() => new Face<T>(fill);

    /// <summary>Fills the part that is there, or makes one if that shows something else.</summary>
    internal abstract WindowComponent Show(WindowComponent? part);

    private sealed record Face<T>(Action<T> fill) : ProductFace where T : WindowComponent, new()
    {
        internal override WindowComponent Show(WindowComponent? part)
        {
            var face = part as T ?? new T();
            fill(face);
            return face;
        }
    }
}
