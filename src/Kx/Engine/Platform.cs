namespace KX.Engine;

/// <summary>The platforms that content and rules distinguish.</summary>
public enum RuntimePlatform
{
    Android,
    IPhonePlayer,
    WindowsPlayer,
    OSXPlayer,
    LinuxPlayer,
}

/// <summary>The game has two editions with different menus and shops. The program chooses one of them, regardless of the machine.</summary>
public enum Edition
{
    Phone,
    Desktop,
}

/// <summary>
/// The real platform, and the platform that the game pretends to run on. Rules, menus and content use <see cref="Running"/>, which follows the
/// edition. The window, its scale and the names of keys use <see cref="System"/>.
/// </summary>
public static class Platform
{
    public static Edition Edition { get; set; } = Edition.Phone;

    /// <summary>The real platform.</summary>
    public static RuntimePlatform System { get; } =
        OperatingSystem.IsAndroid() ? RuntimePlatform.Android
        : OperatingSystem.IsIOS() ? RuntimePlatform.IPhonePlayer
        : OperatingSystem.IsWindows() ? RuntimePlatform.WindowsPlayer
        : OperatingSystem.IsMacOS() ? RuntimePlatform.OSXPlayer
        : RuntimePlatform.LinuxPlayer;

    public static RuntimePlatform Running => Edition == Edition.Phone && !IsRealPhone ? RuntimePlatform.Android : System;

    /// <summary>
    /// Whether the machine is really a phone. This is for rules that would be wrong on a desktop in any edition, such as a restart after a long time
    /// in the background.
    /// </summary>
    public static bool IsRealPhone => System is RuntimePlatform.Android or RuntimePlatform.IPhonePlayer;
}
