using KX;

namespace Stage.Windows.Surfaces;

/// <summary>Something that texts stand on; it says which colour is read well there.</summary>
public interface ISurface
{
    Color ink { get; }

    /// <summary>The ink for what matters less.</summary>
    Color paleInk { get; }

    /// <summary>Whether it has a ground of its own, which hides what lies below it.</summary>
    bool isPainted => true;
}
