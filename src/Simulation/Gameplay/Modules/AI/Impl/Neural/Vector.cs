namespace KX.NN;

/// <summary>What a network is told, or answers.</summary>
public readonly struct Vector(float[] values)
{
    public readonly float[] v = values;

    public Vector(int length) : this(new float[length])
    {
    }

    public int n => v.Length;

    public ref float this[int i] => ref v[i];
}
