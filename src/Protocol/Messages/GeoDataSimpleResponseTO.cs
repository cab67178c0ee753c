namespace VL2.ServerApi;

public sealed class GeoDataSimpleResponseTO
{
    public string? countryCode;
}
