using KX;
using Stage.Scene;
using Stage.Windows;
using VL2.Managers;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>The memory usage, and what keeps objects alive.</summary>
[Topic("gc")]
internal sealed class MemoryLeaksTopic(CommandConsole console)
{
    private const string Line = "-----------------------------";

    private long lastMemorySize;

    [Command("GC.Collect")]
    public void Collect() => MemoryManager.CollectGarbage();

    [Command("Unload unused assets")]
    public void Unload() => MemoryManager.Cleanup();

    [Command("Calls both Collect and Unload")]
    public string Clean()
    {
        var before = Describe();
        Unload();
        return $"{before}\n{Describe()}";

        static string Describe() => string.Join('\n', Enumerable.Range(0, GC.MaxGeneration + 1)
            .Select(generation => $"  Gen {generation}.count: {GC.CollectionCount(generation)}").Prepend($"Generations: {GC.MaxGeneration + 1}"));
    }

    [Command("Prints current memory usage")]
    public string Memory()
    {
        var size = GC.GetTotalMemory(forceFullCollection: true);
        var delta = lastMemorySize == 0 ? "" : $"\nDelta: {(size < lastMemorySize ? '-' : '+')}{Write(long.Abs(size - lastMemorySize))} bytes";
        lastMemorySize = size;
        return $"Memory: {Write(size)} bytes{delta}\nOperations: {GC.CollectionCount(0)}";

        static string Write(long bytes) => bytes.ToString("### ### ### ##0", System.Globalization.CultureInfo.InvariantCulture).Trim();
    }

    [Command("Show alive objects state")]
    public string Count()
    {
        Collect();
        var nodes = SceneTopic.root.FindAllInChildren<Node>();
        return $"References count: {WeakReferenceInfo.GetCount()}\nAll {nodes.Count}\nTextures {HomeScreen.current?.pictures.loaded.Count() ?? 0}\n"
            + $"Components {nodes.OfType<WindowComponent>().Count()}";
    }

    [Command("Show alive textures")]
    public string Textures()
        => HomeScreen.current?.pictures is not { } pictures ? "" : string.Join('\n',
            [.. pictures.measured.Select(picture => $"   {picture.id}\t{picture.bytes / 1024}KB"), $"All together {pictures.bytes / 1024}KB"]);

    [Command("Save weak reference info state")]
    public void Save()
    {
        Collect();
        WeakReferenceInfo.Save();
    }

    [Command("Show memory type diffs")]
    public string Diff()
    {
        Collect();
        return string.Join('\n', [Line, .. WeakReferenceInfo.CompareTypenames().Select(type => $"{type.Key}: {type.Value}"), Line]);
    }

    [Command("Show alive objects state")]
    public string Alive(bool withStack)
    {
        Collect();
        var types = WeakReferenceInfo.GetAliveTypes(withStack);
        return string.Join('\n', [Line, .. types, $"COUNT: {types.Count}", Line]);
    }

    [Command("Clear all alive objects list")]
    public void ClearAlive() => WeakReferenceInfo.Clear();

    /// <summary>Lists the places in the code that have added listeners, those with the most listeners first.</summary>
    [Command("List all events")]
    public void Events()
    {
        foreach (var (place, count) in CallbackTable.Analyze()) console.Print($"{count} listeners:\n{place.TrimEnd()}");
    }

    [Command("Tween")]
    public string TweensCount() => $"Tweens: {Tweener.count}";
}
