namespace VL2.ServerApi;

public sealed class AdsTokenResponseTO : ModelTO
{
    public string? snuId;
}
