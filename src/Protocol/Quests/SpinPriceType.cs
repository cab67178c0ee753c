namespace VL2.ServerApi;

/// <summary>Which price a spin is paid with.</summary>
public enum SpinPriceType
{
    DEFAULT = 0,
    ALTERNATIVE = 1,
}
