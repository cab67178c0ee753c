using System.Text.RegularExpressions;
using KX;
using KX.Engine;
using SkiaSharp;
using Stage.Drawing;
using Stage.Input;
using Stage.Testing;
using Stage.Texts;
using VL2.Gallery;
using VL2.Gallery.Scenes.Battle;
using VL2.Managers;

namespace Tools;

internal sealed partial class PictureCommand : ICommand
{
    private const int FrameRate = 30; // about as many as a match has ticks per second

    /// <summary>Frames drawn before the saved one, because some parts of a scene are blurred at first.</summary>
    private const int CoarseFrames = 6;

    /// <summary>A fixed date and time, so that a picture looks the same whenever it is drawn.</summary>
    private static readonly DateTimeOffset today = new DateTime(2026, 5, 29, 12, 0, 0, DateTimeKind.Local);

    public string name => "picture";

    public string usage => """
        SCENE FILE.png [--size 1280x720] [--scale 1.25] [--at 90] [--colours deuteranopia] [--weather storm] [--pad letters] [--language ru]
            renders a scene of the gallery as a picture, without a window. "picture --list" prints the names of all scenes, and
            "picture 'screens/*' FOLDER" renders all scenes whose names begin with "screens/"
            --scale: the size of the interface; --at: the seconds that pass before the picture is taken; --colours: a kind of colour blindness;
            --pad: the button labels of a gamepad
        """;

    public int Run(string[] arguments)
    {
        if (arguments is ["--list"]) List();
        else if (arguments is [{ } names, { } folder, .. var options] && names.EndsWith('*')) DrawAll(names.TrimEnd('*'), folder, options);
        else
        {
            using var pictures = new Pictures(ContentFolder.Of("pictures"));
            Draw(Parse(arguments), pictures);
        }
        return 0;
    }

    private sealed record PictureOptions(Scene scene, string file)
    {
        public int width { get; init; } = 1280;
        public int height { get; init; } = 720;
        public float scale { get; init; } = 1;
        public float seconds { get; init; }
        public ColorVisionKind vision { get; init; } = ColorVisionKind.normal;

        /// <summary>The gamepad's button labels; null without a gamepad.</summary>
        public PadLabels? pad { get; init; }

        public string language { get; init; } = "en";

        /// <summary>The weather; null for the map's own.</summary>
        public string? weather { get; init; }
    }

    private static void List()
    {
        foreach (var scene in Scene.All) Console.WriteLine(scene.name);
    }

    private static void DrawAll(string beginning, string folder, string[] options)
    {
        Directory.CreateDirectory(folder);
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        foreach (var scene in Scene.All.Where(scene => scene.name.StartsWith(beginning, StringComparison.Ordinal)))
            Draw(Parse([scene.name, Path.Combine(folder, $"{scene.name.Replace('/', '_')}.png"), .. options]), pictures);
    }

    /// <summary>Draws a scene as on a new installation, so that it doesn't depend on scenes drawn before.</summary>
    private static void Draw(PictureOptions options, Pictures pictures)
    {
        DataFolder.UseTemporary();
        GameReset.Forget();
        WallClock.StopAt(today);
        Localization.SetLanguage(options.language);
        UsersManager.instance.settings.colorblind = options.vision.setting;
        var driver = new Driver(options.width, options.height, options.scale);
        if (options.weather is { } weather) FixedWeather.Choose(weather);
        options.scene.Open(driver.stage, pictures);
        if (options.pad is { } labels) driver.SwitchToPad(labels);
        driver.Settle();
        Application.targetFrameRate = FrameRate; // otherwise the match would take the machine for a slow one and reduce its graphics
        driver.Run(options.seconds, frameTime: 1f / FrameRate);
        for (var early = 0; early < CoarseFrames; early++) driver.Draw(pictures).Dispose();
        using var picture = driver.Draw(pictures);
        if (options.vision != ColorVisionKind.normal) options.vision.See(picture);
        Snapshot.Save(picture, options.file);
    }

    private static PictureOptions Parse(string[] arguments)
    {
        if (arguments.Length < 2) throw new UsageException("\"picture\" needs a scene and a file");
        var scene = Scene.Find(arguments[0]) ?? throw new UsageException($"There is no scene \"{arguments[0]}\"; \"picture --list\" lists all");
        var options = new PictureOptions(scene, arguments[1]) { seconds = scene.moment };
        for (var i = 2; i < arguments.Length; i += 2) options = Change(options, arguments[i], arguments.ElementAtOrDefault(i + 1) ?? "");
        return options;
    }

    private static PictureOptions Change(PictureOptions options, string option, string value) => option switch
    {
        "--size" when Size().Match(value) is { Success: true } size
            => options with { width = int.Parse(size.Groups[1].Value), height = int.Parse(size.Groups[2].Value) },
        "--size" => throw new UsageException($"\"{value}\" isn't a size such as 1280x720"),
        "--scale" when float.TryParse(value, out var scale) && scale is >= 0.5f and <= 4 => options with { scale = scale },
        "--scale" => throw new UsageException($"\"{value}\" isn't a scale from 0.5 to 4, such as 1.25"),
        "--at" when float.TryParse(value, out var seconds) && seconds is >= 0 and <= 3600 => options with { seconds = seconds },
        "--at" => throw new UsageException($"\"{value}\" isn't a number of seconds from 0 to 3600"),
        "--colours" when ColorVisionKind.Find(value) is { } vision => options with { vision = vision },
        "--colours" => throw new UsageException($"\"{value}\" isn't one of {ColorVisionKind.names}"),
        "--weather" when FixedWeather.names.Contains(value) => options with { weather = value },
        "--weather" => throw new UsageException($"There is no weather \"{value}\", only {string.Join(", ", FixedWeather.names)}"),
        "--pad" when Enum.TryParse<PadLabels>(value.Replace("-", ""), ignoreCase: true, out var labels) => options with { pad = labels },
        "--pad" => throw new UsageException($"\"{value}\" isn't one of letters, swapped-letters, shapes and unknown"),
        "--language" when File.Exists(Path.Combine(ContentFolder.Of("texts"), $"{value}.json")) => options with { language = value },
        "--language" => throw new UsageException($"There are no texts in the language \"{value}\""),
        _ => throw new UsageException($"There is no option \"{option}\""),
    };

    [GeneratedRegex(@"^([1-9]\d{1,3})x([1-9]\d{1,3})$")]
    private static partial Regex Size();
}

/// <summary>A kind of colour vision, with the game's setting for it.</summary>
internal sealed record ColorVisionKind(string name, Settings.Colorblind setting, Func<Color, Color> see)
{
    private static readonly ColorVisionKind[] all =
    [
        new("normal", default, color => color),
        new("deuteranopia", new() { enabled = true }, ColorVision.WithoutGreen),
        new("protanopia", new() { enabled = true }, ColorVision.WithoutRed),
        new("tritanopia", new() { enabled = true }, ColorVision.WithoutBlue),
        new("achromatopsia", new() { enabled = true, achromatopsia = true }, ColorVision.WithoutColors),
        new("deuteranomaly", new() { enabled = true }, Weakly(ColorVision.WithoutGreen)),
        new("protanomaly", new() { enabled = true }, Weakly(ColorVision.WithoutRed)),
        new("tritanomaly", new() { enabled = true }, Weakly(ColorVision.WithoutBlue)),
        new("achromanomaly", new() { enabled = true, achromatopsia = true }, Weakly(ColorVision.WithoutColors)),
    ];

    public static ColorVisionKind normal => all[0];

    public static string names => string.Join('|', all.Select(visionSimulation => visionSimulation.name));

    public static ColorVisionKind? Find(string name) => Array.Find(all, visionSimulation => visionSimulation.name == name);

    /// <summary>Returns a colour vision halfway between normal and the given one.</summary>
    private static Func<Color, Color> Weakly(Func<Color, Color> see) => color => Color.Lerp(color, see(color), 0.5f);

    /// <summary>Changes a picture to what people with this colour vision see.</summary>
    public void See(SKBitmap picture) => picture.Pixels = [.. picture.Pixels.AsParallel().AsOrdered().Select(See)];

    private SKColor See(SKColor pixel)
    {
        var seen = see(new(pixel.Red / 255f, pixel.Green / 255f, pixel.Blue / 255f));
        return new((byte)(seen.r * 255 + 0.5f), (byte)(seen.g * 255 + 0.5f), (byte)(seen.b * 255 + 0.5f));
    }
}
