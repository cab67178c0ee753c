namespace Server.Tests.Battles.Played;

/// <summary>Problems that can affect a client during a match.</summary>
internal enum ClientProblem
{
    LostConnection,

    /// <summary>Nothing arrives any more, and neither side is notified.</summary>
    SilentConnection,

    /// <summary>Nothing arrives for a while, and then everything at once.</summary>
    LateMessages,

    /// <summary>The machine is busy with something else.</summary>
    LongFrame,
    HiddenWindow,
}
