namespace VL2.ServerApi;

/// <summary>Request of the profile call.</summary>
public sealed class ProfileRequestTO : ModelTO
{
    public long updateMask;
}
