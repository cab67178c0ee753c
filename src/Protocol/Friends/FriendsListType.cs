namespace VL2.ServerApi;

/// <summary>Source of a friend entry, one bit per source.</summary>
public enum FriendsListType : byte
{
    Common = 1,
    Steam = 2,
    Facebook = 4,
    PSN = 8,
    Apple = 16,
    Switch = 32,
    XBOX = 64,
    Bots = 128,
}
