namespace VL2.ServerApi;

/// <summary>Request to take an award.</summary>
public sealed class AwardTO : ModelTO
{
    public int awardId;
}
