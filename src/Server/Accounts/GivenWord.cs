namespace Server.Accounts;

/// <summary>Opens somebody's account once, in place of a password that they have forgotten.</summary>
public sealed class GivenWord
{
    public const long Lifetime = 7 * 24 * 60 * 60 * 1000L;

    public string hash = "";

    /// <summary>By the person's clock, in milliseconds since 1970. 0 once somebody has come in by it.</summary>
    public long end;
}
