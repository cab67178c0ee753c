using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using KX.Engine;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// The player's contact to the operators of their server: an e-mail address or a web page. Operators set it in their server's texts. Without it, the
/// game offers no contact.
/// </summary>
public static partial class SupportContact
{
    /// <summary>The most characters of a report in a mailto link. Some programs don't accept longer links.</summary>
    private const int LongestReport = 1000;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Help|Title", text = "Help|Text", buttonOk = "Help|Write", buttonCancel = "Common|Cancel",
    };

    public static bool isOpen => IsLetter(address) || WebLink.CanFollow(address);

    private static string address => Localization.Get("Links|SUPPORT").Trim();

    /// <param name="report">
    /// The description of the error. It is copied to the clipboard, because the player has to paste it themselves if the contact is a web page.
    /// </param>
    public static void Ask(string report = "")
    {
        if (report != "") Clipboard.text = report;
        if (!IsLetter(address)) WebLink.Follow(address);
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.textParameters = [address];
            popup.OnParametersPass(question, () => Application.OpenUrl(Write(address, report)));
        });
    }

    /// <summary>Creates a mailto link that contains the report. The player can still change the e-mail, and has to send it themselves.</summary>
    private static Uri Write(string address, string report)
    {
        var player = IPlatform.current?.number is > 0 and var number ? $"{number}" : "?";
        var body = Localization.Get("Help|Letter", player, ProductInfo.Release, RuntimeInformation.OSDescription, Localization.language);
        if (report.Length > LongestReport) report = report[..LongestReport];
        return new($"mailto:{address}?subject={Escape(Localization.Get("Help|Subject"))}&body={Escape($"{body}\n{report}")}");

        static string Escape(string text) => Uri.EscapeDataString(text);
    }

    private static bool IsLetter(string address) => LetterAddress().IsMatch(address);

    /// <summary>Matches an e-mail address without any characters that could add something to a mailto link.</summary>
    [GeneratedRegex(@"^[\w.+-]+@[\w-]+(\.[\w-]+)+\z")]
    private static partial Regex LetterAddress();
}
