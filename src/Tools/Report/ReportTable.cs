namespace Tools.Report;

/// <summary>One question, and what the numbers answer.</summary>
internal sealed record ReportTable(string title, string[] head, string[][] rows);
