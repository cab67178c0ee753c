using KX;

namespace Stage.Drawing;

/// <summary>Whether a picture is shown in its own colours or in grey.</summary>
public enum ColorMode { Normal, Grey }

/// <summary>Something visible that can be tinted and turned grey.</summary>
public interface ITintable
{
    Color color { get; set; }
    ColorMode colorMode { get; set; }
}
