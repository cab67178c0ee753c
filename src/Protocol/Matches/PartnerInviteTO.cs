namespace VL2.ServerApi;

/// <summary>Somebody shall come into the player's team. Whoever was asked before isn't expected any more.</summary>
public sealed class PartnerInviteTO
{
    /// <summary>0 for nobody.</summary>
    public long userId;
}
