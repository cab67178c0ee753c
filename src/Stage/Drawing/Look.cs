using KX;

namespace Stage.Drawing;

/// <summary>How a picture is coloured: as painted, or grey for what is locked or out of reach.</summary>
public enum Look { Normal, Grey }

/// <summary>Something visible that can be tinted and turned grey.</summary>
public interface IGraphic
{
    Color color { get; set; }
    Look look { get; set; }
}
