namespace Server.Tests.Battles.Played;

/// <summary>Problems that can affect a client during a match.</summary>
internal enum Trouble
{
    LostLine,

    /// <summary>Nothing arrives any more, and neither side is notified.</summary>
    SilentLine,

    /// <summary>Nothing arrives for a while, and then everything at once.</summary>
    LateWords,

    /// <summary>The machine is busy with something else.</summary>
    LongFrame,
    HiddenWindow,
}
