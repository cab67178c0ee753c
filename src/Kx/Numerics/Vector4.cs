namespace KX;

/// <summary>Four floats that belong together, such as the four borders of a picture.</summary>
public record struct Vector4(float x, float y, float z, float w);
