namespace KX.Engine;

/// <summary>
/// The libraries that open the window and keep the people ask for a C library from 2021 or later. No package brings it to an older Linux.
/// </summary>
public static class OldLinux
{
    /// <summary>The first that have it.</summary>
    public const string Enough = "Debian 12, Ubuntu 22.04, Fedora 35, RHEL 9";

    /// <summary>Whether an error comes from that.</summary>
    public static bool IsCause(Exception error)
        => error is DllNotFoundException ? error.Message.Contains("GLIBC_") : error.InnerException is { } cause && IsCause(cause);
}
