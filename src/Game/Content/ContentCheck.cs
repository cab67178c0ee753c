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

/// <summary>Finds errors in the content of the game, such as unreadable files, and missing texts, pictures and sounds.</summary>
public static class ContentCheck
{
    /// <summary>Opens all scenes of the gallery, and returns the errors in scenes, pictures, sounds and texts.</summary>
    /// <param name="areRecordsSound">Whether the records have no errors. Only then do the messages about scenes include a stack trace.</param>
    public static IReadOnlyList<string> RunScenes(bool areRecordsSound)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        LoadTexts();
        var broken = Scene.All.Select(scene => (scene.name, error: Open(scene, pictures))).ToArray();
        pictures.Preload(pictures.FindAll());
        return
        [
            .. pictures.Errors, .. DescribeBroken(broken.Where(scene => scene.error != null)!, areRecordsSound), .. CheckSounds(),
            .. Localization.Errors,
        ];
    }

    /// <summary>Finds errors in records and texts. This takes only seconds, since no scene is opened.</summary>
    /// <param name="others">Programs other than the game that read records.</param>
    public static IReadOnlyList<string> RunData(params Assembly[] others)
    {
        LoadTexts();
        DatabaseManager.LoadIfNeeded(); // some rules compare a record with all others
        var data = DataCheck.Run(ContentFolder.Path);
        var texts = TextCheck.Run(ContentFolder.Of("texts"), data.texts, data.titles);
        var numbers = NumberOverridesCheck.Run(ContentFolder.Of("numbers.json"), data.numbers);
        var unread = FieldUsage.FindUnread([.. data.values], others);
        return
        [
            .. data.errors, .. Localization.Errors, .. ErrorTextCheck.Run(Localization.keys), .. UnusedMapFeatureCheck.FindUnused(),
            .. LanguageChangeCheck.Find(typeof(ContentCheck).Assembly),
            .. texts.Concat(numbers).Concat(unread).Select(error => error.ToString()),
        ];
    }

    /// <summary>
    /// Loads all texts. If the file of the default language is broken, selects another language, because otherwise all texts would be missing.
    /// </summary>
    private static void LoadTexts()
    {
        Localization.Load(ContentFolder.Of("texts"));
        if (!Localization.languages.Contains(Localization.language) && Localization.languages is [var other, ..])
            Localization.SetLanguage(other);
    }

    /// <summary>Combines scenes with the same error into one message. If the records are valid, the message includes the place in the code.</summary>
    public static IEnumerable<string> DescribeBroken(IEnumerable<(string name, Exception error)> scenes, bool areRecordsSound)
        => from scene in scenes
           group scene by (scene.error.GetBaseException().Message, scene.error.GetBaseException().StackTrace?.Split('\n')[0]) into alike
           let first = alike.First()
           select (alike.Count() == 1 ? $"The scene {first.name} can't be shown: "
                   : $"{alike.Count()} scenes can't be shown, the first is {first.name}: ")
               + (areRecordsSound ? first.error : alike.Key.Message);

    /// <returns>Why the scene can't be shown; null if it can.</returns>
    private static Exception? Open(Scene scene, Pictures pictures)
    {
        try
        {
            var driver = new Driver(320, 180); // a small screen uses the same content, and is drawn faster
            scene.Open(driver.stage, pictures);
            driver.Settle();
            driver.Draw(pictures).Dispose();
            return null;
        }
        catch (Exception error)
        {
            return error;
        }
    }

    /// <summary>Finds errors in all sound recipes, and missing sounds of the interface.</summary>
    public static IReadOnlyCollection<string> CheckSounds()
    {
        var bank = new SoundBank(ContentFolder.Of("sounds"));
        var mixer = new Mixer(bank);
        foreach (var property in typeof(Theme).GetProperties(BindingFlags.Static | BindingFlags.Public))
            if (property.GetValue(null) is SoundId sound && !sound.isEmpty) mixer.Play(sound);
        return bank.Errors;
    }
}
