using KX.Engine;
using Server;
using Tools.Economy;
using VL2.Content;

namespace Tools;

internal sealed class CheckCommand : ICommand
{
    public string name => "check";

    public string usage => """
        [data]
            reads all content and lists what is broken or missing; "data" looks only at the records, which takes some seconds
        """;

    public int Run(string[] arguments)
    {
        if (arguments is not ([] or ["data"])) throw new UsageException("\"check\" takes no arguments but \"data\"");
        var economy = new EconomyCheck(ContentFolder.Of("economy"));
        string[] faults = [.. arguments.Length > 0 ? ContentCheck.RunData(typeof(GameServer).Assembly)
            : ContentCheck.Run(typeof(GameServer).Assembly), .. economy.faults.Select(fault => fault.ToString()),
            .. NoticeCheck.Run(ContentFolder.Of("news"))];
        foreach (var fault in faults) Console.WriteLine(fault);
        foreach (var (feature, lines) in economy.waiting) Console.WriteLine($"Lines of the economy that wait for {feature}: {lines}");
        if (EffectUse.FindUnmet().ToArray() is { Length: > 0 } unmet)
            Console.WriteLine($"Parts of skills and rules that no player can meet: {string.Join(", ", unmet)}");
        Console.WriteLine(faults.Length == 0 ? "All content is fine" : $"Faults: {faults.Length}");
        return faults.Length == 0 ? 0 : 1;
    }
}
