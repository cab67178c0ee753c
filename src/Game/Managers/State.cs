namespace VL2.Managers;

/// <summary>
/// The progress of the start-up. The numbers 4 to 7 aren't in chronological order: the pre-block comes before the block. From 8 on, the player is
/// signed in and both blocks are complete.
/// </summary>
public enum State : byte
{
    Initializing = 0,
    Initialized = 1,
    LateInitializing = 2,
    LateInitialized = 3,
    AfterAuthBlockInitializing = 4,
    AfterAuthBlockInitialized = 5,
    AfterAuthPreBlockInitializing = 6,
    AfterAuthPreBlockInitialized = 7,
    AfterAuth = 8,
    Complete = 9,
}
