namespace VL2.Managers;

/// <summary>
/// How far the managers have come. In time the pre-block comes before the block; whoever compares may only rely on this:
/// above 7 the player is signed in and all that blocked is done, and 9 is the end.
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
