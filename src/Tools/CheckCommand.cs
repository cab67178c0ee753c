using KX.Engine;
using Server;
using Tools.Economy;
using VL2.Content;

namespace Tools;

internal sealed class CheckCommand : ICommand
{
    public string name => "check";

    public string usage => "\n    reads all content and lists what is broken or missing";

    public int Run(string[] arguments)
    {
        if (arguments.Length > 0) throw new UsageException("\"check\" takes no arguments");
        var economy = new EconomyCheck(ContentFolder.Of("economy"));
        string[] faults = [.. ContentCheck.Run(typeof(GameServer).Assembly), .. economy.faults.Select(fault => fault.ToString())];
        foreach (var fault in faults) Console.WriteLine(fault);
        Console.WriteLine($"Lines of the economy that wait: {string.Join(", ", economy.waiting.Select(count => $"{count.feature} {count.lines}"))}");
        Console.WriteLine(faults.Length == 0 ? "All content is fine" : $"Faults: {faults.Length}");
        return faults.Length == 0 ? 0 : 1;
    }
}
