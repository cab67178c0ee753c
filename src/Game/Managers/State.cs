namespace VL2.Managers;

/// <summary>
/// The progress of the start-up. The numbers aren't in chronological order: <c>AfterAuthPreBlock</c> (6 and 7) comes before <c>AfterAuthBlock</c> (4
/// and 5). From 8 on, the player is signed in and both phases are complete.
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
