namespace VL2.Database;

/// <summary>The variants of the test that splits the players; a profile belongs to one of them.</summary>
[Flags]
public enum TestVariantMask
{
    Undefined = 0,
    A = 1,
    B = 2,
    C = 4,
    D = 8,
    E = 16,
    F = 32,
}
