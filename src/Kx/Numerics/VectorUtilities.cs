namespace KX;

/// <summary>Between the flat map and the space with depth: names the axes that the values go to or come from.</summary>
public static class VectorUtilities
{
    public static Vector2 XY(this Vector3 vector) => new(vector.x, vector.y);
    public static Vector2 XZ(this Vector3 vector) => new(vector.x, vector.z);
    public static Vector3 XY(this Vector2 vector) => new(vector.x, vector.y, 0);
    public static Vector3 XZ(this Vector2 vector) => new(vector.x, 0, vector.y);

    /// <summary>On the map what lies higher lies deeper, so its depth is its y.</summary>
    public static Vector3 XYY(this Vector2 vector) => new(vector.x, vector.y, vector.y);
}
