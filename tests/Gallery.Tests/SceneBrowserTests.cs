/*
 * Drives the gallery's scene list with simulated clicks and keys, and checks where each way in and
 * out leads. A test creates a Driver, puts a SceneBrowser on its stage and calls ShowList before
 * any input. Results are read from the static WindowSystem or from the text that driver.Dump
 * returns.
 */
using Game.Tests;
using Stage.Drawing;
using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Gallery;
using VL2.Menu;

namespace Gallery.Tests;

public class SceneBrowserTests
{
    /// <summary>The height of a screen that shows all scenes, with three in a row.</summary>
    private static readonly int wholeList = 100 * (3 + Scene.All.Count / 3);

    private readonly Pictures pictures = GameContent.Load();

    [Theory]
    [InlineData("components/buttons")]
    [InlineData("screens/info/info")] // closes itself when the back key is pressed
    [InlineData("screens/info/locked")]
    [InlineData("stage/sides")] // has no window
    public void TheBackKeyLeadsFromEverySceneToTheList(string name)
    {
        var driver = new Driver(height: wholeList);
        new SceneBrowser(driver.stage, pictures).ShowList();
        driver.Click(name);
        driver.Settle();
        Assert.False(WindowSystem.IsOpen<GalleryScreen>());
        driver.Key(Key.Escape);
        driver.Settle();
        driver.Run();
        Assert.True(WindowSystem.IsOpen<GalleryScreen>());
    }

    [Fact]
    public void TheGalleryLeadsToASceneAndItsNeighboursAndBack()
    {
        var driver = new Driver(height: wholeList);
        new SceneBrowser(driver.stage, pictures).ShowList();

        driver.Click("input/press");
        Assert.Contains("Press me", driver.Dump());
        driver.Click("icon/left");
        Assert.DoesNotContain("Press me", driver.Dump());
        // The arrow undoes the step to the left: the next click needs "Press me" on the screen
        // again.
        driver.Click("icon/arrow");
        driver.Click("Press me");
        driver.Click("icon/back");
        Assert.Contains("input/press", driver.Dump());
        Assert.DoesNotContain("Press me", driver.Dump());
    }

    [Fact]
    public void TheBackKeyLeadsFromTheListToWhatOpenedTheGallery()
    {
        var driver = new Driver();
        var gallery = new SceneBrowser(driver.stage, pictures);
        // Escape in the list runs this callback. The main screen gets ShowList in turn, as its way
        // into the gallery.
        gallery.showOpener = () => WindowSystem.Show<MainScreen>(screen => screen.OnParametersPass(pictures, gallery.ShowList));
        gallery.ShowList();
        driver.Settle();
        driver.Key(Key.Escape);
        driver.Run(1);
        // Single also fails if the gallery's window is still open beside the main screen.
        Assert.IsType<MainScreen>(Assert.Single(WindowSystem.Windows));
    }
}
