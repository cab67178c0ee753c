namespace VL2.Types;

/// <summary>A part from 0 to 1, kept in whole percent.</summary>
public struct Coefficient
{
    public sbyte value;

    public readonly float GetValue() => value * 0.01f;

    public void SetValue(float part) => value = part > 0 ? (sbyte)(float.Min(part, 1) * 100) : (sbyte)0;
}
