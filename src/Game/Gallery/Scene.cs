/*
 * Finds the gallery's scenes by reflection and opens them. FindAll collects the methods marked
 * with either gallery attribute, turns each into a function that returns a background node, and
 * sorts the result into All. The list is built once, when the class is first used, and its order
 * is also that of the gallery's buttons and of the steps between neighbours.
 */
using System.Reflection;
using Stage.Drawing;
using Stage.Scene;
using VL2.Database.Managers;

namespace VL2.Gallery;

/// <summary>A scene of the gallery. See <see cref="GallerySceneAttribute"/>.</summary>
public sealed class Scene
{
    private readonly Func<Pictures, Node> open;

    private Scene(string name, Func<Pictures, Node> open) => (this.name, this.open) = (name, open);

    /// <summary>All scenes, sorted by name.</summary>
    public static IReadOnlyList<Scene> All { get; } = FindAll();

    public string name { get; }

    /// <summary>Seconds after which the scene is ready for a picture.</summary>
    public float moment { get; private init; }

    /// <summary>
    /// Compares the exact name, including case, and returns null if no scene has it.
    /// </summary>
    public static Scene? Find(string name) => All.FirstOrDefault(scene => scene.name == name);

    /// <summary>Opens the scene. Returns the node behind all windows, so that the caller can remove it.</summary>
    public Node Open(FrameLoop stage, Pictures pictures)
    {
        DatabaseManager.LoadIfNeeded(); // because most scenes need the records immediately
        // The scene's function runs before the insertion, so its windows are already shown by
        // then. Index 0 puts the node before all other children of the root.
        return stage.root.Insert(0, open(pictures));
    }

    private static Scene[] FindAll()
    {
        var methods = typeof(Scene).Assembly.GetTypes()
            .SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            .ToArray();
        var single = from method in methods
                     let attribute = method.GetCustomAttribute<GallerySceneAttribute>()
                     where attribute != null
                     select new Scene(attribute.name, ToFunction(method)) { moment = FindMoment(method) };
        // These methods run while the list is being built, so they should only name their scenes
        // and leave the work to the returned functions. A different return type makes the cast
        // throw.
        var many = from method in methods
                   let attribute = method.GetCustomAttribute<GalleryScenesAttribute>()
                   where attribute != null
                   from scene in (IEnumerable<(string name, Func<Pictures, Node> open)>)method.Invoke(null, null)!
                   select new Scene(scene.name, scene.open) { moment = FindMoment(method) };
        // Ordinal order doesn't depend on the language of the machine.
        return [.. single.Concat(many).OrderBy(scene => scene.name, StringComparer.Ordinal)];
    }

    /// <summary>
    /// The method's own attribute takes precedence over that of its class; without either, the
    /// moment is 0.
    /// </summary>
    private static float FindMoment(MethodInfo method)
        => (method.GetCustomAttribute<GalleryMomentAttribute>() ?? method.DeclaringType!.GetCustomAttribute<GalleryMomentAttribute>())?.seconds ?? 0;

    /// <summary>
    /// A method with a parameter must match Func&lt;Pictures, Node&gt;, and one without must return
    /// nothing; otherwise CreateDelegate throws. The second kind only shows a window, so it is
    /// wrapped to supply a new SceneBackground as its node.
    /// </summary>
    private static Func<Pictures, Node> ToFunction(MethodInfo method)
    {
        if (method.GetParameters().Length > 0) return method.CreateDelegate<Func<Pictures, Node>>();
        var show = method.CreateDelegate<Action>();
        return _ =>
        {
            show();
            return new SceneBackground();
        };
    }
}
