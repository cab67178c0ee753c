namespace VL2.ServerApi;

/// <summary>Asks a server at an address that is new to the player whether they have been there before.</summary>
public sealed class AccountProofRequestTO : ModelTO
{
    public const int MostNumbers = 8;

    /// <summary>Those of the player on the last servers where they were.</summary>
    [LongestList(MostNumbers)]
    public long[] userIds = [];

    /// <summary>Random, so that no earlier answer fits.</summary>
    public string? question;

    /// <summary>Where the game asks, such as "http://192.168.0.5:4670". The answer holds for this address only.</summary>
    public string? address;
}
