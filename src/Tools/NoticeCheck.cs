using System.Text.Json;
using KX.Engine;
using Server.Notices;

namespace Tools;

/// <summary>Looks for faults in the news that come with the game.</summary>
internal static class NoticeCheck
{
    public static IEnumerable<string> Run(string folder)
        => from file in Directory.EnumerateFiles(folder, "*.json").Order(StringComparer.Ordinal)
           from fault in FindFaults(file)
           select $"content/news/{Path.GetFileName(file)}: {fault}";

    private static IEnumerable<string> FindFaults(string file)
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
        return new (bool isFault, string text)[]
        {
            (notice.en == null || notice.ru == null, "It is told in English and in Russian"),
            (!File.Exists(ContentFolder.Of($"pictures/{notice.picture}.svg")), $"There is no picture \"{notice.picture}\""),
            (!Path.GetFileName(file).StartsWith($"{notice.date:yyyy-MM-dd}-", StringComparison.Ordinal), "Its name begins with its date"),
        }.Where(fault => fault.isFault).Select(fault => fault.text);
    }
}
