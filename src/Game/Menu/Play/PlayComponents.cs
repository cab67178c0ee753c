using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Heroes;
using VL2.Matches;

namespace VL2.Menu.Play;

/// <summary>The page from which battles begin.</summary>
public sealed class PlayComponents : WindowComponent
{
    public PlayComponents(Pictures pictures)
    {
        layout = new LineLayout(true, Theme.gap);
        Add(new HeroChoiceComponent());
        var play = Add(new PlayComponent().Align(Stage.Windows.Align.Center));
        play.SetCallback(() => WaitingScreen.Search(pictures, MatchWish.PrepareMatching()));
        var maps = Add(new ButtonComponent().MinWidth(Theme.buttonWidth).Align(Stage.Windows.Align.Center));
        maps.SetText("MainMenu|FreePlay");
        maps.SetCallback(() => WindowSystem.Show<MapListScreen>(screen => screen.OnParametersPass(pictures)));
    }
}
