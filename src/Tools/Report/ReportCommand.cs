using System.Net;

namespace Tools.Report;

/// <summary>Creates an HTML page from the statistics that games have sent to a server.</summary>
internal sealed class ReportCommand : ICommand
{
    private const string Style = "body{font:16px sans-serif;margin:2em}td,th{padding:.2em 1em .2em 0;text-align:left}";

    public string name => "report";

    public string usage => """
        FOLDER PAGE.html
            makes a page from the statistics of a server that runs with --statistics. FOLDER is the folder "statistics" in the server's data folder
        """;

    public int Run(string[] arguments)
    {
        if (arguments is not [var folder, var page]) throw new UsageException("\"report\" needs a folder and a file name for the page");
        if (!Directory.Exists(folder)) throw new UsageException($"There is no folder \"{folder}\"");
        var players = PlayerReport.ReadAll(folder);
        if (players.Length == 0) throw new UsageException($"There are no statistics in \"{folder}\" yet");
        File.WriteAllText(page, Write(new ReportTables(players).all));
        Console.WriteLine($"{page} contains the statistics of {players.Length} players");
        return 0;
    }

    /// <summary>Returns a page with all tables. The cells are HTML-encoded, because players can send any text.</summary>
    internal static string Write(IEnumerable<ReportTable> tables)
        => $"<!doctype html><meta charset=\"utf-8\"><title>Velmora</title><style>{Style}</style>\n{string.Concat(tables.Select(Write))}";

    private static string Write(ReportTable table)
        => $"<h2>{table.title}</h2>\n<table>\n{Row("th", table.head)}{string.Concat(table.rows.Select(row => Row("td", row)))}</table>\n";

    private static string Row(string cell, string[] texts)
        => $"<tr>{string.Concat(texts.Select(text => $"<{cell}>{WebUtility.HtmlEncode(text)}</{cell}>"))}</tr>\n";
}
