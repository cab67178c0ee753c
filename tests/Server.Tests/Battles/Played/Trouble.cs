namespace Server.Tests.Battles.Played;

/// <summary>What happens to people while they play.</summary>
internal enum Trouble
{
    LostLine,

    /// <summary>Nothing comes through any more, and nobody says so.</summary>
    SilentLine,

    /// <summary>Nothing comes through, and later all at once.</summary>
    LateWords,

    /// <summary>The machine does something else.</summary>
    LongFrame,
    HiddenWindow,
}
