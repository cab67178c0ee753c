using KX;

namespace VL2;

public static class Vector2Ext
{
    /// <inheritdoc cref="Vector3Ext.AngleSigned"/>
    public static float AngleSigned(Vector2 v1, Vector2 v2, Vector3 n) => Vector3Ext.AngleSigned(v1, v2, n);
}
