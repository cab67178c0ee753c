namespace KX.Engine;

/// <summary>
/// Recognises a Linux that is too old. The native libraries for the window and the server's database need the C library glibc 2.34 or later.
/// </summary>
public static class OldLinux
{
    /// <summary>Versions of common Linux distributions with a C library that is new enough.</summary>
    public const string Minimum = "Debian 12, Ubuntu 22.04, Fedora 35, RHEL 9";

    /// <summary>Whether an old C library has caused the error.</summary>
    public static bool IsCause(Exception error)
        => error is DllNotFoundException ? error.Message.Contains("GLIBC_") : error.InnerException is { } cause && IsCause(cause);
}
