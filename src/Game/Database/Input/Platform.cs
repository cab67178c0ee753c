namespace VL2.Database.Input;

/// <summary>The systems whose keys and buttons have names of their own.</summary>
[Flags]
public enum Platform
{
    None = 0,
    PS3 = 1,
    PS4 = 2,
    Xbox360 = 4,
    XboxOne = 8,
    Windows = 16,
    MacOSX = 32,
    Linux = 64,
    TvOS = 128,
    Switch = 256,
}
