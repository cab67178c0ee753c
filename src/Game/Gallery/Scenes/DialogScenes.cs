/*
 * Opens message boxes, prompts and connection notices with sample texts, so that each state can be
 * seen without causing it in play. Most methods only show a window and pass it its parameters. The
 * windows shown as locked also go through HideSoon, which closes them after four seconds.
 * OpenFarewells builds its scenes from an enum, so a new abort reason gets its scenes without
 * further code here.
 */
using KX;
using KX.Content;
using Stage.Drawing;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.UI.Popups;

namespace VL2.Gallery.Scenes;

/// <summary>Common message boxes and prompts in their typical states.</summary>
internal static class DialogScenes
{
    [GalleryScene("screens/info/plain")]
    public static void Plain() => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass("Gallery|Saved"));

    /// <summary>
    /// The number after the key is passed along as an argument for the text.
    /// </summary>
    [GalleryScene("screens/info/info")]
    public static void Info() => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Info, "Gallery|Reinforcements", 24));

    [GalleryScene("screens/info/warning")]
    public static void Warning() => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Gallery|BridgeInDanger"));

    [GalleryScene("screens/info/error")]
    public static void Error() => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Error, "Gallery|NoAnswer"));

    [GalleryScene("screens/info/long")]
    public static void Long() => WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Info, "Gallery|Chronicle"));

    /// <summary>
    /// Here the first argument is false, unlike in the other boxes, and the player can't close the
    /// box, so it needs HideSoon.
    /// </summary>
    [GalleryScene("screens/info/locked")]
    public static void Locked() => HideSoon(WindowSystem.Show<InfoScreen>(
        box => box.OnParametersPass(false, MessageType.Info, "Gallery|Connecting")));

    /// <summary>A prompt that accepts names of at least three characters.</summary>
    [GalleryScene("screens/prompt")]
    public static void Prompt() => WindowSystem.Show<InputFieldScreen>(prompt =>
    {
        prompt.OnParametersPass(Localization.Get("Gallery|NameYourVillage"), Localization.Get("Gallery|Village"));
        prompt.SetCallback((name, accept) =>
        {
            // Spaces at the ends don't count: " ab " has two characters and brings up the warning.
            // The name goes through only when accept is called.
            if (name.Trim().Length >= 3) accept();
            else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Warning, "Gallery|NameTooShort"));
        });
    });

    [GalleryScene("screens/letters")]
    public static void Letters()
    {
        // The field isn't part of any window. It only gives the keyboard something to write into.
        var field = new InputFieldComponent();
        field.SetPlaceholder((LocalizationKey)"Gallery|Village");
        WindowSystem.Show<OnScreenKeyboardScreen>(letters => letters.OnParametersPass(field));
    }

    [GalleryScene("screens/disconnected")]
    public static void Disconnected() => WindowSystem.Show<OnDisconnectScreen>();

    /// <summary>A message for each reason why a player or a spectator can't stay in a match.</summary>
    [GalleryScenes]
    public static IEnumerable<(string name, Func<Pictures, Node> open)> OpenFarewells()
        => from texts in new[] { "OnDisconnect|", "Watching|" }
           from reason in Enum.GetValues<MultiplayerSession.AbortReason>()[1..]
           select ($"screens/{texts.Replace('|', '/')}{reason}".ToLowerInvariant(), (Func<Pictures, Node>)(_ =>
           {
               // The text key keeps its capitals and the bar, while the scene name is in lower
               // case with a slash. The reason with the lowest value is left out by the range
               // above.
               WindowSystem.Show<OnDisconnectScreen>(notice => notice.OnParametersPass($"{texts}{reason}"));
               return new SceneBackground();
           }));

    [GalleryScene("screens/no-internet")]
    public static void NoInternet() => HideSoon(WindowSystem.Show<NoInternetScreen>(screen => screen.OnParametersPass(locked: true)));

    /// <summary>Closes a window after a few seconds, because the player can't close it.</summary>
    private static void HideSoon(LayoutWindow? window) => Coroutines.RunWaitSeconds(() => window?.Hide(), 4, window);
}
