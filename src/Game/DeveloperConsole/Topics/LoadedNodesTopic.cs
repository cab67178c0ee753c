using Stage.Scene;
using VL2.UI;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Lists the nodes of the scene and the loaded pictures.</summary>
[Topic("uiwindowssystemresources", "uiwsr")]
internal sealed class LoadedNodesTopic
{
    private static List<Node> nodes => SceneTopic.root.FindAllInChildren<Node>();

    [Command("List counts by object type")]
    public string ListCounts() => string.Join('\n', nodes.CountBy(node => node.GetType().Name).OrderByDescending(kind => kind.Value)
        .Select(kind => $"{kind.Key} {kind.Value}").Prepend($"All {nodes.Count}"));

    [Command("List all objects")]
    public string ListObjects(int offset, int limit) => List(nodes, offset, limit);

    [Command("List all textures")]
    public string ListTextures(int offset, int limit) => List([.. HomeScreen.current?.pictures.loaded ?? []], offset, limit);

    private static string List<T>(List<T> all, int offset, int limit)
        => string.Join('\n', all.Skip(offset).Take(limit).Select(item => $"\t{item}").Prepend($"All {all.Count}"));
}
