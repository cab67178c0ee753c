namespace VL2.ServerApi;

/// <summary>Who stands behind a code. Nobody if it was wrong.</summary>
public sealed class ProfileLinkResponseTO : ModelTO
{
    public Profile[]? profiles;

    /// <summary>What brings them over. Nobody can guess it, so it isn't limited how often that is tried.</summary>
    public string? ticket;

    /// <summary>So many wrong codes are still allowed on this day.</summary>
    public int triesLeft;

    public sealed class Profile
    {
        public long userId;
        public string? name;
        public int exp;
        public int rating;
    }
}
