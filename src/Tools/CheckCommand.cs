using System.Text.Json;
using KX.Engine;
using Server;
using Server.Notices;
using Tools.Economy;
using VL2.Content;

namespace Tools;

internal sealed class CheckCommand : ICommand
{
    public string name => "check";

    public string usage => """
        [data]
            finds mistakes in all content. "data" leaves out scenes, pictures and sounds, and takes only some seconds
        """;

    public int Run(string[] arguments)
    {
        if (arguments is not ([] or ["data"])) throw new UsageException("The only argument of \"check\" is \"data\"");
        var economy = new EconomyCheck(ContentFolder.Of("economy"));
        string[] errors = [.. ContentCheck.RunData(typeof(GameServer).Assembly), .. economy.errors.Select(error => error.ToString()),
            .. NewsCheck.Run(ContentFolder.Of("news"))];
        if (arguments.Length == 0) errors = [.. errors.Union(ContentCheck.RunScenes(areRecordsSound: errors.Length == 0))];
        foreach (var error in errors) Console.WriteLine(error);
        if (UnusedEffectCheck.FindUnmet().ToArray() is { Length: > 0 } unmet)
            Console.WriteLine($"Unused classes for skills and rules (cards that players can't have don't count): {string.Join(", ", unmet)}");
        Console.WriteLine(errors.Length == 0 ? "No mistakes" : $"Mistakes: {errors.Length}");
        return errors.Length == 0 ? 0 : 1;
    }
}

/// <summary>Checks the news delivered with the game.</summary>
internal static class NewsCheck
{
    public static IEnumerable<string> Run(string folder)
        => from file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal)
           from error in FindErrors(file)
           select $"content/news/{Path.GetFileName(file)}: {error}";

    private static IEnumerable<string> FindErrors(string file)
    {
        Notice notice;
        try
        {
            notice = NoticeBoard.Read(file);
        }
        catch (JsonException error)
        {
            return [error.Message];
        }
        return new (bool isError, string text)[]
        {
            (notice.en == null || notice.ru == null, "The English or the Russian text is missing"),
            (!File.Exists(ContentFolder.Of($"pictures/{notice.picture}.svg")), $"There is no picture \"{notice.picture}\""),
            (!Path.GetFileName(file).StartsWith($"{notice.date:yyyy-MM-dd}-", StringComparison.Ordinal),
            "The name of the file must begin with the date"),
        }.Where(error => error.isError).Select(error => error.text);
    }
}
