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

    /// <summary>What programs keep for this person lies there. The folder itself may still have to be made.</summary>
    private static string dataFolder
        => Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);

    public static void Refresh()
    {
        if (installedProgram is not { } program) return;
        try
        {
            if (OperatingSystem.IsWindows()) TellWindows(program);
            else if (OperatingSystem.IsLinux()) TellDesktop(program, dataFolder);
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

    /// <summary>Tells a Linux desktop that this program opens our links. Until that has worked once, each start tries it again.</summary>
    /// <param name="data">The folder for what programs keep.</param>
    public static void TellDesktop(string program, string data)
    {
        if (program.Any(char.IsControl)) return;
        var (path, entry) = (Path.Combine(data, "applications", EntryName), WriteEntry(program));
        if (File.Exists(path) && File.ReadAllText(path) == entry) return; // and if the player has chosen another program since, it stays so
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, $"{entry}# Some desktops don't know of it yet.\n");
        using var telling = Process.Start("xdg-mime", ["default", EntryName, .. schemes.Select(scheme => $"x-scheme-handler/{scheme}")]);
        telling.WaitForExit();
        if (telling.ExitCode == 0) File.WriteAllText(path, entry);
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
