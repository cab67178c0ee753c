using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using KX.Engine;
using Microsoft.Win32;
using VL2.Online;

namespace Desktop;

/// <summary>
/// Tells the system that this program opens our links, for this person only, so that nobody has to allow it. A Mac reads that from the bundle in
/// which a program lies, and we make none.
/// </summary>
public static class LinkRegistration
{
    private const string EntryName = "velmora-links.desktop";

    private static readonly string[] schemes = [GameLink.Scheme, GameLink.OldScheme];

    /// <summary>Only a copy that was made to be played: where developers build, programs come and go.</summary>
    private static string? installedProgram
        => Environment.ProcessPath is { } program && Path.GetFileNameWithoutExtension(program) == "Velmora"
            && Directory.Exists(Path.Combine(AppContext.BaseDirectory, "content")) ? program : null;

    public static void Refresh()
    {
        if (installedProgram is not { } program) return;
        try
        {
            if (OperatingSystem.IsWindows()) TellWindows(program);
            else if (OperatingSystem.IsLinux()) TellDesktop(program);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception or System.Security.SecurityException)
        {
            Log.Info($"The system won't open links with the game: {error.Message}");
        }
    }

    /// <summary>The entry isn't for the menu of the desktop.</summary>
    public static string WriteEntry(string program) => $"""
        [Desktop Entry]
        Type=Application
        Name=Velmora
        Exec="{Quote(program)}" %u
        MimeType={string.Concat(schemes.Select(scheme => $"x-scheme-handler/{scheme};"))}
        NoDisplay=true

        """;

    /// <summary>What means something to a shell gets a backslash, and each backslash another one as in all texts there.</summary>
    private static string Quote(string path)
        => string.Concat(path.Select(sign => sign switch { '\\' => @"\\\\", '"' or '`' or '$' => @"\\" + sign, '%' => "%%", _ => $"{sign}" }));

    private static void TellDesktop(string program)
    {
        if (program.Any(char.IsControl)) return;
        var folder = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "applications");
        var (path, entry) = (Path.Combine(folder, EntryName), WriteEntry(program));
        if (File.Exists(path) && File.ReadAllText(path) == entry) return; // and if the player has chosen another program since, it stays so
        Directory.CreateDirectory(folder);
        File.WriteAllText(path, entry);
        using var _ = Process.Start("xdg-mime", ["default", EntryName, .. schemes.Select(scheme => $"x-scheme-handler/{scheme}")]);
    }

    [SupportedOSPlatform("windows")]
    private static void TellWindows(string program)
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
