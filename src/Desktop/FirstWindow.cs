using KX.Engine;
using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.UI;

namespace Desktop;

/// <summary>
/// Chooses by the program's arguments what it opens with: the game; with "gallery" all scenes of the gallery, and with
/// "gallery components/buttons" that scene.
/// </summary>
internal sealed class FirstWindow(FrameLoop frames, Pictures pictures)
{
    public void Open(string[] arguments)
    {
        switch (arguments)
        {
            case ["gallery", var name] when Scene.Find(name) is { } scene:
                OpenScene(scene);
                break;
            case ["gallery", ..]:
                OpenGallery();
                break;
            default:
                WindowSystem.Show<StartScreen>(screen => screen.OnParametersPass(OpenGallery));
                break;
        }
    }

    private void OpenGallery() => WindowSystem.Show<GalleryScreen>(screen => screen.OnParametersPass(OpenScene));

    private void OpenScene(Scene scene)
    {
        scene.Open(frames, pictures);
        Log.Info($"Scene {scene.name}");
    }
}
