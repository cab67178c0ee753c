using System.Reflection;
using Game.Tests;
using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gallery;
using VL2.Gameplay.HUD;
using VL2.Managers;
using VL2.Online;

namespace Gallery.Tests;

public class SceneTests
{
    private static readonly (int width, int height)[] sizes = [(1280, 720), (1024, 768), (1680, 720)];
    private static readonly float[] interfaceScales = [0.8f, 1, 1.6f];

    /// <summary>Scenes in which the whole interface fades out, so it needn't be readable.</summary>
    private static readonly string[] fading = ["battle/gorvak-falls", "battle/gorvak-tumbles"];

    private readonly Pictures pictures = GameContent.Load();

    public SceneTests()
    {
        HttpSender.Use(new SilentServer());
        CallbackTable.enabled = true;
    }

    [Fact]
    public void SceneListIsSortedWithoutDuplicates()
    {
        var names = Scene.All.Select(scene => scene.name).ToArray();
        Assert.Contains("stage/buildings", names);
        Assert.Equal(names.Distinct().Order(StringComparer.Ordinal), names);
    }

    [Fact]
    public void EveryPictureCanBeReadAndDrawn()
    {
        pictures.Preload(pictures.FindAll());
        Assert.Empty(pictures.Errors);
    }

    /// <summary>The scenes are split into two halves, so that two processes can share them.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ScenesHaveNoLayoutErrorsMissingContentOrLeaks(int part)
    {
        var leakDetector = new LeakDetector();
        string[] errors = [.. from scene in Scene.All.Where((_, index) => index % 2 == part)
                              from language in Localization.languages
                              from error in Look(scene, language).Concat(Localization.Errors).Concat(leakDetector.Find())
                              select $"{scene.name} ({language}): {error}"];
        Assert.True(errors.Length == 0, string.Join('\n', errors));
        Assert.Empty(pictures.Errors);
    }

    /// <summary>Opens the scene only once, since that takes by far the longest, and then shows it at all sizes.</summary>
    private IEnumerable<string> Look(Scene scene, string language)
    {
        Localization.SetLanguage(language);
        var driver = new Driver();
        var nodes = Open(scene, driver);
        if (language == Localization.languages[0])
            foreach (var error in PaintFirstFrame(driver).Concat(Paint(driver).Where(_ => !fading.Contains(scene.name)))) yield return error;
        var showsWindow = WindowSystem.Windows.Any();
        if (!showsWindow) yield break; // for example a map, which has no texts or buttons that could lack room
        foreach (var (width, height) in sizes)
            foreach (var scale in interfaceScales)
            {
                driver.Resize(width, height, scale);
                if ((width, height) == sizes[^1]) driver.SwitchToPad(); // its button prompts need room as well
                driver.Settle();
                foreach (var error in LayoutErrors.Find()) yield return $"{error} at {width}x{height}, interface {scale:0%}";
            }
        if (language != Localization.languages[0]) yield break; // the game is killed with the scene still open, and must leave nothing behind
        WindowSystem.HideAll();
        nodes.Destroy();
        driver.Settle();
        if (WindowSystem.root.Children.Count > 0) yield return "doesn't go away";
        foreach (var listener in ForgottenListeners.Find().Concat(ForgottenListeners.FindInTable())) yield return $"is gone, but {listener}";
    }

    /// <summary>Opens a scene as the game does, after the updates of a frame. It's drawn in the same frame nevertheless.</summary>
    private Node Open(Scene scene, Driver driver)
    {
        Node? nodes = null;
        driver.Resize(640, 360, 1);
        Coroutines.RunNextFrame(() => nodes = scene.Open(driver.stage, pictures));
        driver.Run();
        return nodes!;
    }

    private List<string> PaintFirstFrame(Driver driver)
    {
        List<string> errors = [];
        driver.stage.onError = error => errors.Add($"can't be drawn in the frame in which it comes: {error}");
        driver.Draw(pictures).Dispose();
        driver.stage.onError = null;
        return errors;
    }

    /// <summary>
    /// Draws a scene, because pictures are only loaded then. This is fastest on a small screen, which also shows what can't be read.
    /// </summary>
    private IEnumerable<string> Paint(Driver driver)
    {
        driver.Settle();
        return driver.FindLowContrastTexts(pictures);
    }
}

/// <summary>Finds everything in the layout of the open windows that would annoy a player.</summary>
internal static class LayoutErrors
{
    private const float Tolerance = 2;

    public static IEnumerable<string> Find()
    {
        foreach (var window in WindowSystem.Windows)
            foreach (var text in Shown<TextComponent>(window))
                if (!text.fits) yield return $"no room for \"{text.text}\"";
        if (WindowSystem.Current is not { } current) yield break;
        foreach (var way in current.FindAllInChildren<ButtonComponent>()
                     .Where(button => button.isEssential && button.isActiveInTree && !IsStillToCome(button)))
            if (!IsWhole(way)) yield return $"{way.description} has to be looked for";
        foreach (var button in Shown<ButtonComponent>(current))
            if (FindCover(button) is { } cover) yield return $"{button.description} lies under {cover}";
    }

    private static IEnumerable<T> Shown<T>(LayoutWindow window) where T : WindowObject
        => window.FindAllInChildren<T>().Where(part => part.isActiveInTree && !IsStillToCome(part) && SeenPart(part) is { width: > 1, height: > 1 });

    /// <summary>Whether a part will appear only later, although its room is already reserved.</summary>
    private static bool IsStillToCome(WindowObject? part) => part != null && (part.alpha == 0 || IsStillToCome(part.parent as WindowObject));

    /// <summary>The visible area of a part. In a scrolled list, some of it can be outside.</summary>
    private static Rect SeenPart(WindowObject part)
    {
        var seen = Common(part.placeOnStage, WindowSystem.screen);
        for (var holder = part.parent as WindowObject; holder != null; holder = holder.parent as WindowObject)
            if (holder.clipsParts) seen = Common(seen, holder.placeOnStage);
        return seen;
    }

    private static bool IsWhole(ButtonComponent way)
    {
        var (whole, seen) = (way.placeOnStage, SeenPart(way));
        return seen.width > whole.width - Tolerance && seen.height > whole.height - Tolerance;
    }

    /// <summary>Describes what would take a click on the middle of the button or near one of its corners; null if it's the button itself.</summary>
    private static string? FindCover(ButtonComponent button)
    {
        var seen = SeenPart(button);
        foreach (var (x, y) in new[] { (0.5f, 0.5f), (0.1f, 0.1f), (0.9f, 0.1f), (0.1f, 0.9f), (0.9f, 0.9f) })
        {
            var found = WindowInput.FindAt(seen.position + seen.size * new Vector2(x, y));
            var isItsOwn = false;
            for (var part = found; part != null; part = part.parent as WindowObject) isItsOwn |= part == button;
            if (found is WoodenPanelComponent { acceptsPointer: false }) // the panel of another player on this computer takes all clicks there
                for (var around = button.parent; around != null; around = around.parent) isItsOwn |= around == found;
            if (found?.window is { isOverlay: true }) continue; // it's meant to cover things
            if (!isItsOwn) return found?.description ?? found?.GetType().Name ?? "nothing";
        }
        return null;
    }

    private static Rect Common(Rect one, Rect other)
    {
        var (x, y) = (MathF.Max(one.xMin, other.xMin), MathF.Max(one.yMin, other.yMin));
        return new(x, y, MathF.Min(one.xMax, other.xMax) - x, MathF.Min(one.yMax, other.yMax) - y);
    }
}

/// <summary>Finds windows and their parts that still listen to something after they have been closed. They would stay in memory forever.</summary>
internal static class ForgottenListeners
{
    private const BindingFlags All = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly Type[] types = [.. typeof(WindowSystem).Assembly.GetTypes().Concat(typeof(Scene).Assembly.GetTypes())
        .Where(type => !type.ContainsGenericParameters)];

    private static readonly FieldInfo[] events = [.. types.SelectMany(type => type.GetFields(All))
        .Where(field => typeof(Delegate).IsAssignableFrom(field.FieldType))];

    /// <summary>The fields that hold the managers, whose events exist as long as the game.</summary>
    private static readonly FieldInfo[] managers = [.. types.Where(typeof(IManager).IsAssignableFrom)
        .Select(type => type.BaseType?.GetField("_instance", All | BindingFlags.FlattenHierarchy)).OfType<FieldInfo>()];

    public static IEnumerable<string> Find()
        => from place in events.Where(field => field.IsStatic).Select(field => (field, holder: (object?)null)).Concat(FindOfManagers())
           from listener in (place.field.GetValue(place.holder) as Delegate)?.GetInvocationList() ?? []
           where IsGone(listener.Target)
           select $"{listener.Method.DeclaringType}.{listener.Method.Name} still listens to {place.field.DeclaringType!.Name}.{place.field.Name}";

    /// <summary>
    /// Finds listeners of the profile and of server connections that are still registered, and everything else that may only run while a part is
    /// shown.
    /// </summary>
    public static IEnumerable<string> FindInTable()
        => CallbackTable.Analyze().Keys.Where(place => place.Contains("Stage.Windows.") && !place.Contains("BaseManager`1.Create")); // these may stay

    private static IEnumerable<(FieldInfo field, object? holder)> FindOfManagers()
        => from instance in managers.Select(field => field.GetValue(null)).OfType<object>()
           from field in events
           where !field.IsStatic && field.DeclaringType!.IsInstanceOfType(instance)
           select (field, (object?)instance);

    /// <summary>Whether a listener has been destroyed, or uses something that has. Lambdas keep what they use in an object of their own.</summary>
    private static bool IsGone(object? target) => target is EngineObject { IsDestroyed: true }
        || (target?.GetType().Name.Contains("DisplayClass") == true
            && target.GetType().GetFields(All).Any(field => field.GetValue(target) is WindowObject { IsDestroyed: true }));
}
