using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.UI.Components;

/// <summary>Saves a picture to the user's picture folder, and shows a message.</summary>
internal static class PhotoSaver
{
    /// <param name="name">The file name without its extension.</param>
    /// <returns>Whether the picture was saved.</returns>
    public static bool Save(Photo photo, string name)
    {
        var pictures = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        var folder = Path.Combine(pictures != "" ? pictures : DataFolder.Path, "Velmora");
        try
        {
            Directory.CreateDirectory(folder);
            AtomicFile.Write(Path.Combine(folder, $"{name}.png"), photo.ToPng());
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
