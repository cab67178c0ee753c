namespace Stage.Drawing;

/// <summary>How a picture is coloured: as painted, or grey for what is locked or out of reach.</summary>
public enum Look { Normal, Grey }

/// <summary>Something seen that can be turned grey.</summary>
public interface IGraphic
{
    Look look { get; set; }
}
