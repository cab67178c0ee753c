namespace VL2.ServerApi;

public sealed class ProfileSetSharedDataTO : ModelTO
{
    public string? data;
}
