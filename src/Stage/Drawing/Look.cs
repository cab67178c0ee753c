namespace Stage.Drawing;

/// <summary>How a picture is coloured: as painted, or grey for what is locked or out of reach.</summary>
public enum Look { Normal, Grey }
