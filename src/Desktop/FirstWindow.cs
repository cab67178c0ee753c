using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Matches;
using VL2.Starter;

namespace Desktop;

/// <summary>
/// Chooses by the program's arguments what it opens with: the game; with "gallery" all scenes of the gallery, and with
/// "gallery components/buttons" that scene.
/// </summary>
internal static class FirstWindow
{
    /// <summary>The gallery stays in a window, whatever the game's settings.</summary>
    public static bool IsGame(string[] arguments) => arguments is not ["gallery", ..];

    public static void Open(string[] arguments, FrameLoop frames, Pictures pictures)
    {
        var gallery = new SceneBrowser(frames, pictures);
        if (IsGame(arguments))
        {
            gallery.showOpener = ShowMaps;
            frames.root.Add(new SplashLoader(ShowMaps));
        }
        else if (arguments.Length > 1 && Scene.Find(arguments[1]) is { } scene) gallery.Show(scene);
        else gallery.ShowList();

        void ShowMaps() => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures, gallery.ShowList));
    }
}
