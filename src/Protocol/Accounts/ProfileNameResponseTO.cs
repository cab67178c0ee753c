namespace VL2.ServerApi;

public sealed class ProfileNameResponseTO : ModelTO
{
    public string? name;
    public int renamePrice;
}
