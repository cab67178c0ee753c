using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.UI.Components;

/// <summary>Keeps a picture among the player's others, where there is such a place, and says so.</summary>
internal static class PhotoFile
{
    /// <param name="name">The file's name without its ending.</param>
    /// <returns>Whether the picture was saved.</returns>
    public static bool Save(Photo photo, string name)
    {
        var pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        var folder = Path.Combine(pictures != "" ? pictures : DataFolder.Path, "Velmora");
        try
        {
            Directory.CreateDirectory(folder);
            SafeFile.Write(Path.Combine(folder, $"{name}.png"), photo.ToPng());
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture can't be saved: {error.Message}");
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(MessageType.Error, "Photo|NotSaved"));
            return false;
        }
        WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Photo|Saved"));
        return true;
    }
}
