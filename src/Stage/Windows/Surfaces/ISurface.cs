using KX;

namespace Stage.Windows.Surfaces;

/// <summary>A background for texts, which determines their colour.</summary>
public interface ISurface
{
    Color ink { get; }

    /// <summary>The colour for less important texts.</summary>
    Color paleInk { get; }

    /// <summary>Whether it draws an opaque background.</summary>
    bool isPainted => true;
}
