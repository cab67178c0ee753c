namespace VL2.ServerApi;

/// <summary>The names of places in the game where the server gives rewards.</summary>
public static class GiftOccasions
{
    public const string Welcome = "welcome_streak";

    /// <summary>A library article, whose number follows.</summary>
    public const string Article = "library_";

    /// <summary>A feature that has opened, whose number follows. There the player gets what was kept for them until then.</summary>
    public const string Feature = "feature_";

    /// <summary>The first look at a kind of battle, whose number follows.</summary>
    public const string Mode = "mode_";
}
