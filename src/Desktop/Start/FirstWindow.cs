using Stage.Drawing;
using Stage.Scene;
using Stage.Windows;
using VL2.Gallery;
using VL2.Menu;
using VL2.Starter;

namespace Desktop;

/// <summary>Opens the first window, depending on the options: the game, the gallery's list, or one of its scenes.</summary>
internal static class FirstWindow
{
    public static void Open(StartOptions options, FrameLoop frames, Pictures pictures, LazyEmbeddedServer server)
    {
        var gallery = new SceneBrowser(frames, pictures);
        if (!options.opensGallery)
        {
            gallery.showOpener = ShowMenu;
            frames.root.Add(new SplashLoader(server, ShowFirst));
        }
        else if (options.scene != null && Scene.Find(options.scene) is { } scene) gallery.Show(scene);
        else gallery.ShowList();

        void ShowFirst()
        {
            if (FirstBattle.isDue) FirstBattle.Begin(pictures, ShowMenu);
            else
            {
                ShowMenu();
                OpeningFilm.ShowNew(pictures, () => { });
            }
        }

        void ShowMenu()
        {
            WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures, options.isDeveloper ? gallery.ShowList : null));
            frames.FrameEnded += LogStartTime;
        }

        void LogStartTime(float elapsed)
        {
            frames.FrameEnded -= LogStartTime;
            StartTime.LogStep("Menu");
        }
    }
}
