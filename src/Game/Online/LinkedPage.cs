namespace VL2.Online;

/// <summary>The pages to which links can lead. Links have these names in them.</summary>
public enum LinkedPage
{
    Room,
    Profile,
    Match,

    /// <summary>The page of whoever has brought the player by the link.</summary>
    Invite,
}
