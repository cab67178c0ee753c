namespace VL2.Database.Map;

/// <summary>How far the sides of a rectangle lie inside those of another.</summary>
public struct RectOffset
{
    public int left;
    public int right;
    public int top;
    public int bottom;
}
