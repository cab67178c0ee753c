using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using KX.Engine;
using Microsoft.Win32;
using VL2.Online;

namespace Desktop;

/// <summary>
/// Registers this program on Windows and Linux as the one that opens the game's links. This applies only to the current user, so no special
/// permission is needed.
/// </summary>
public static class LinkRegistration
{
    private const string EntryName = "velmora-links.desktop";

    private static readonly string[] schemes = [ShareLink.Scheme, ShareLink.OldScheme];

    /// <summary>
    /// The path of this program; null if it isn't a packaged game. Builds of developers aren't registered, because they come and go.
    /// </summary>
    private static string? installedProgram
        => Environment.ProcessPath is { } program && Path.GetFileNameWithoutExtension(program) == "Velmora"
            && Directory.Exists(Path.Combine(AppContext.BaseDirectory, "content")) ? program : null;

    /// <summary>The user's folder for application data, which may not exist yet.</summary>
    private static string dataFolder
        => Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    public static void Refresh()
    {
        if (installedProgram is not { } program) return;
        try
        {
            if (OperatingSystem.IsWindows()) RegisterOnWindows(program);
            else if (OperatingSystem.IsLinux()) RegisterOnLinux(program, dataFolder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception or System.Security.SecurityException)
        {
            Log.Info($"The game can't be registered as the program that opens its links: {error.Message}");
        }
    }

    /// <summary>Returns the text of the desktop entry, which is hidden from the desktop's menu.</summary>
    public static string WriteEntry(string program) => $"""
        [Desktop Entry]
        Type=Application
        Name=Velmora
        Exec="{Quote(program)}" %u
        MimeType={string.Concat(schemes.Select(scheme => $"x-scheme-handler/{scheme};"))}
        NoDisplay=true

        """;

    /// <summary>
    /// Escapes characters that have a special meaning in the command of a desktop entry. Each backslash must be written twice there.
    /// </summary>
    private static string Quote(string path)
        => string.Concat(path.Select(sign => sign switch { '\\' => @"\\\\", '"' or '`' or '$' => @"\\" + sign, '%' => "%%", _ => $"{sign}" }));

    /// <summary>Registers the program on a Linux desktop, unless it is already registered.</summary>
    /// <param name="data">The user's folder for application data.</param>
    public static void RegisterOnLinux(string program, string data)
    {
        if (program.Any(char.IsControl)) return;
        var (path, entry) = (Path.Combine(data, "applications", EntryName), WriteEntry(program));
        if (File.Exists(path) && File.ReadAllText(path) == entry) return; // registered already, and the player may have chosen another program since
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, $"{entry}# Some desktops don't know of it yet.\n");
        using var telling = Process.Start("xdg-mime", ["default", EntryName, .. schemes.Select(scheme => $"x-scheme-handler/{scheme}")]);
        telling.WaitForExit();
        if (telling.ExitCode == 0) File.WriteAllText(path, entry);
    }

    [SupportedOSPlatform("windows")]
    private static void RegisterOnWindows(string program)
    {
        foreach (var scheme in schemes)
        {
            using var type = Registry.CurrentUser.CreateSubKey($@"Software\Classes\{scheme}");
            type.SetValue("", "URL:Velmora");
            type.SetValue("URL Protocol", "");
            using var command = type.CreateSubKey(@"shell\open\command");
            command.SetValue("", $"\"{program}\" \"%1\"");
        }
    }
}
