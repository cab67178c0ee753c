namespace VL2.ServerApi;

/// <summary>What somebody does at this moment, as their friends see it.</summary>
public enum OnlineState : byte
{
    Online = 0,
    OnlineAndAway = 1,
    OnlineAndBusy = 2,
    Offline = 3,

    /// <summary>They are in a match.</summary>
    Playing = 4,
}
