namespace KX.Engine;

/// <summary>The platforms that the game distinguishes.</summary>
public enum RuntimePlatform
{
    Android,
    IPhonePlayer,
    WindowsPlayer,
    OSXPlayer,
    LinuxPlayer,
}

/// <summary>Whether the game behaves as on a phone or as on a desktop computer.</summary>
public enum FormFactor
{
    Phone,
    Desktop,
}

/// <summary>The real platform (<see cref="System"/>), and the platform that the game pretends to run on (<see cref="Running"/>).</summary>
public static class Platform
{
    public static FormFactor FormFactor { get; set; } = FormFactor.Phone;

    /// <summary>The real platform.</summary>
    public static RuntimePlatform System { get; } =
        OperatingSystem.IsAndroid() ? RuntimePlatform.Android
        : OperatingSystem.IsIOS() ? RuntimePlatform.IPhonePlayer
        : OperatingSystem.IsWindows() ? RuntimePlatform.WindowsPlayer
        : OperatingSystem.IsMacOS() ? RuntimePlatform.OSXPlayer
        : RuntimePlatform.LinuxPlayer;

    public static RuntimePlatform Running => FormFactor == FormFactor.Phone && !IsRealPhone ? RuntimePlatform.Android : System;

    /// <summary>Whether the machine is really a phone, whatever the edition.</summary>
    public static bool IsRealPhone => System is RuntimePlatform.Android or RuntimePlatform.IPhonePlayer;
}
