namespace KX.Engine;

/// <summary>The systems that content and rules tell apart.</summary>
public enum RuntimePlatform
{
    Android,
    IPhonePlayer,
    WindowsPlayer,
    OSXPlayer,
    LinuxPlayer,
}

/// <summary>The game exists in two editions with different menus and shops. Which one plays is a choice of ours, not of the machine.</summary>
public enum Edition
{
    Phone,
    Desktop,
}

/// <summary>
/// What the game claims to run on. Rules, menus and content ask <see cref="Running"/>, which follows the edition;
/// what concerns the window, its scale and the names of keys asks <see cref="System"/>.
/// </summary>
public static class Platform
{
    public static Edition Edition { get; set; } = Edition.Phone;

    /// <summary>What the machine truly is.</summary>
    public static RuntimePlatform System { get; } =
        OperatingSystem.IsAndroid() ? RuntimePlatform.Android
        : OperatingSystem.IsIOS() ? RuntimePlatform.IPhonePlayer
        : OperatingSystem.IsWindows() ? RuntimePlatform.WindowsPlayer
        : OperatingSystem.IsMacOS() ? RuntimePlatform.OSXPlayer
        : RuntimePlatform.LinuxPlayer;

    public static RuntimePlatform Running => Edition == Edition.Phone && !IsRealPhone ? RuntimePlatform.Android : System;

    /// <summary>For rules that would hurt on a desktop whatever its edition, such as a restart after a long time in the background.</summary>
    public static bool IsRealPhone => System is RuntimePlatform.Android or RuntimePlatform.IPhonePlayer;
}
