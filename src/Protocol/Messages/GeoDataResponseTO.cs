namespace VL2.ServerApi;

public sealed class GeoDataResponseTO
{
    public string? ip;
    public string? country_code;
    public string? country_name;
    public string? region_code;
    public string? region_name;
    public string? city;
}
