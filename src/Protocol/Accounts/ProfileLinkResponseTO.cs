namespace VL2.ServerApi;

/// <summary>Profiles that a link could choose from.</summary>
public sealed class ProfileLinkResponseTO : ModelTO
{
    public ProfileTO[]? profiles;

    public sealed class ProfileTO
    {
        public long userId;
        public string? name;
        public int exp;
        public int rating;
    }
}
