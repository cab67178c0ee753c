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
    /// <summary>All that is wrong with what is seen and heard.</summary>
    /// <param name="areRecordsSound">Whether records have no faults that could be the reason.</param>
    public static IReadOnlyList<string> RunScenes(bool areRecordsSound)
    {
        using var pictures = new Pictures(ContentFolder.Of("pictures"));
        LoadTexts();
        var broken = Scene.All.Select(scene => (scene.name, error: Open(scene, pictures))).ToArray();
        pictures.Preload(pictures.FindAll());
        return
        [
            .. pictures.Faults, .. DescribeBroken(broken.Where(scene => scene.error != null)!, areRecordsSound), .. CheckSounds(),
            .. Localization.Faults,
        ];
    }

    /// <summary>The faults of records and tables, each with its file. They are found within seconds, since no scene is opened.</summary>
    /// <param name="others">Programs that read records besides the game.</param>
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
            .. OldWords.Find(typeof(ContentCheck).Assembly),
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

    /// <summary>Tells once what is wrong with many scenes, and where in the code that is if no record can be the reason.</summary>
    public static IEnumerable<string> DescribeBroken(IEnumerable<(string name, Exception error)> scenes, bool areRecordsSound)
        => from scene in scenes
           group scene by (scene.error.GetBaseException().Message, scene.error.GetBaseException().StackTrace?.Split('\n')[0]) into alike
           let first = alike.First()
           select (alike.Count() == 1 ? $"The scene {first.name} can't be shown: " : $"{alike.Count()} scenes can't be shown, the first is {first.name}: ")
               + (areRecordsSound ? first.error : alike.Key.Message);

    /// <returns>Why the scene can't be shown; null if it can.</returns>
    private static Exception? Open(Scene scene, Pictures pictures)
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
            return error;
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
