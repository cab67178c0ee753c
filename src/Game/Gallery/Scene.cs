using System.Reflection;
using Stage.Drawing;
using Stage.Scene;

namespace VL2.Gallery;

/// <summary>A scene of the gallery. See <see cref="GallerySceneAttribute"/>.</summary>
public sealed class Scene
{
    private readonly Func<Pictures, Node> open;

    private Scene(string name, MethodInfo method)
    {
        this.name = name;
        open = ToFunction(method);
    }

    /// <summary>All there are, sorted by name.</summary>
    public static IReadOnlyList<Scene> All { get; } = FindAll();

    public string name { get; }

    public static Scene? Find(string name) => All.FirstOrDefault(scene => scene.name == name);

    /// <summary>Shows the scene. Gives the nodes that it put behind all windows, so that they can be taken away.</summary>
    public Node Open(FrameLoop stage, Pictures pictures) => stage.root.Insert(0, open(pictures));

    private static Scene[] FindAll() =>
    [
        .. from type in typeof(Scene).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
           let attribute = method.GetCustomAttribute<GallerySceneAttribute>()
           where attribute != null
           orderby attribute.name
           select new Scene(attribute.name, method),
    ];

    private static Func<Pictures, Node> ToFunction(MethodInfo method)
    {
        if (method.GetParameters().Length > 0) return method.CreateDelegate<Func<Pictures, Node>>();
        var show = method.CreateDelegate<Action>();
        return _ =>
        {
            show();
            return new Land();
        };
    }
}
