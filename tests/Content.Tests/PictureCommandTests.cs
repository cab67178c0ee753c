using KX.Engine;
using Tools;

namespace Content.Tests;

public class PictureCommandTests
{
    /// <summary>The scenes before this one fill the profile with conversations.</summary>
    [Fact]
    public void PictureOfSceneDoesntDependOnScenesBeforeIt()
    {
        var folder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "pictures")).FullName;
        Draw("screens/chat*", folder);
        Draw("screens/chat/everybody", Path.Combine(folder, "alone.png"));
        Assert.Equal(File.ReadAllBytes(Path.Combine(folder, "alone.png")), File.ReadAllBytes(Path.Combine(folder, "screens_chat_everybody.png")));
    }

    private static void Draw(string scenes, string to) => new PictureCommand().Run([scenes, to, "--size", "640x360"]);
}
