using System.Reflection;
using KX.Content;
using KX.Engine;
using Stage.Drawing;
using Stage.Sounds;
using Stage.Testing;
using Stage.Texts;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.Gallery;

namespace VL2.Content;

/// <summary>
/// Looks for faults in all content: files that can't be read, and pictures, texts and sounds that the program asks for
/// in vain. Every scene of the gallery is opened for that. Records are read as the game reads them.
/// </summary>
public static class ContentCheck
{
    /// <summary>All faults, each with its file.</summary>
    /// <param name="others">Programs that read records besides the game.</param>
    public static IReadOnlyList<string> Run(params Assembly[] others)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        LoadTexts();
        var broken = Scene.All.Select(scene => Open(scene, pictures)).OfType<string>().ToArray();
        pictures.Preload(pictures.FindAll());
        string[] faults = [.. pictures.Faults, .. broken, .. CheckSounds(), .. Localization.Faults];
        return [.. faults, .. RunData(others)];
    }

    /// <summary>The faults of records and tables only. That is much sooner, since no scene is opened.</summary>
    /// <inheritdoc cref="Run"/>
    public static IReadOnlyList<string> RunData(params Assembly[] others)
    {
        LoadTexts();
        DatabaseManager.LoadIfNeeded(); // some rules compare a record with all others
        var data = DataCheck.Run(ContentFolder.Path);
        var texts = TextCheck.Run(ContentFolder.Of("texts"), data.texts, data.titles);
        var numbers = NumberTableCheck.Run(ContentFolder.Of("numbers.json"), data.numbers);
        var unread = ValueUse.FindUnread([.. data.values], others);
        return
        [
            .. data.faults, .. Localization.Faults, .. RefusalCheck.Run(Localization.keys), .. MapPartUse.FindUnused(),
            .. texts.Concat(numbers).Concat(unread).Select(fault => fault.ToString()),
        ];
    }

    /// <summary>Loads all texts, in another language if the file of the usual one is broken: otherwise all would be missing.</summary>
    private static void LoadTexts()
    {
        Localization.Load(ContentFolder.Of("texts"));
        if (!Localization.languages.Contains(Localization.language) && Localization.languages is [var other, ..])
            Localization.SetLanguage(other);
    }

    private static string? Open(Scene scene, Pictures pictures)
    {
        try
        {
            var driver = new Driver(320, 180); // on a small screen all is asked for too, and drawn sooner
            scene.Open(driver.stage, pictures);
            driver.Settle();
            driver.Draw(pictures).Dispose();
            return null;
        }
        catch (Exception error)
        {
            return $"The scene {scene.name} can't be shown: {error}";
        }
    }

    /// <summary>Looks for faults in all recipes of sounds, and for sounds of the interface that aren't there.</summary>
    public static IReadOnlyCollection<string> CheckSounds()
    {
        var bank = new SoundBank(ContentFolder.Of("sounds"));
        var mixer = new Mixer(bank);
        foreach (var property in typeof(Theme).GetProperties(BindingFlags.Static | BindingFlags.Public))
            if (property.GetValue(null) is SoundId sound && !sound.isEmpty) mixer.Play(sound);
        return bank.Faults;
    }
}
