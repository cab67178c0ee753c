using KX.Engine;
using Stage.Scene;
using Stage.Windows;

namespace VL2.DeveloperConsole.Topics;

/// <summary>Lists the active nodes of the scene, and can destroy one of them by its name.</summary>
[Topic("sceneconsolemodule", "scene")]
internal sealed class SceneTopic(CommandConsole console)
{
    public static Node root => WindowSystem.root.parent ?? WindowSystem.root;

    [Command("destroy object from scene by name")]
    public void DestroyObject(string name)
    {
        CurrentMatch.Check();
        if (root.FindInChildren<Node>(node => node.isActiveInTree && node.name == name) is { } found) found.Destroy();
        else Log.Warning($"There is no object \"{name}\" on the scene");
    }

    [Command("list all objects on the scene")]
    public void ListObjects() => List(root, 0);

    private void List(Node node, int depth)
    {
        if (!node.active) return;
        console.Print($"{new string(' ', depth)}{node}");
        foreach (var child in node.Children.ToArray()) List(child, depth + 1);
    }
}
