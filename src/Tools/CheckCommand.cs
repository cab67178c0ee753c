using VL2.Content;

namespace Tools;

internal sealed class CheckCommand : ICommand
{
    public string name => "check";

    public string usage => "\n    reads all content and lists what is broken or missing";

    public int Run(string[] arguments)
    {
        if (arguments.Length > 0) throw new UsageException("\"check\" takes no arguments");
        var faults = ContentCheck.Run();
        foreach (var fault in faults) Console.WriteLine(fault);
        Console.WriteLine(faults.Count == 0 ? "All content is fine" : $"Faults: {faults.Count}");
        return faults.Count == 0 ? 0 : 1;
    }
}
