namespace VL2.Online;

/// <summary>Where links can lead. They write it as it is called here.</summary>
public enum LinkedPage
{
    Room,
    Profile,
    Match,

    /// <summary>Of whoever has brought the player by it.</summary>
    Invite,
}
