using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using KX.Engine;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using VL2.UI.Popups;

namespace VL2.Online;

/// <summary>
/// The way to whoever looks after the player's server: a letter or a page of the web. They write its address into their texts, and without an
/// address there is no way.
/// </summary>
public static partial class HelpDesk
{
    /// <summary>Characters of a report in a letter's address. Some programs take no longer ones.</summary>
    private const int LongestReport = 1000;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Help|Title", text = "Help|Text", buttonOk = "Help|Write", buttonCancel = "Common|Cancel",
    };

    public static bool isOpen => IsLetter(address) || WebLink.CanFollow(address);

    private static string address => Localization.Get("Links|SUPPORT").Trim();

    /// <param name="report">What has gone wrong. A page can't be told of it, so the player can paste it there.</param>
    public static void Ask(string report = "")
    {
        if (report != "") Clipboard.text = report;
        if (!IsLetter(address)) WebLink.Follow(address);
        else WindowSystem.Show<ConfirmationPopupScreen>(popup =>
        {
            popup.textParameters = [address];
            popup.OnParametersPass(question, () => Application.ShowPage(Write(address, report)));
        });
    }

    /// <summary>The address of a letter with the report in it. The player can still change it, and sends it themselves.</summary>
    private static Uri Write(string address, string report)
    {
        var player = IPlatform.current?.number is > 0 and var number ? $"{number}" : "?";
        var body = Localization.Get("Help|Letter", player, ProductInfo.VERSION, RuntimeInformation.OSDescription, Localization.language);
        if (report.Length > LongestReport) report = report[..LongestReport];
        return new($"mailto:{address}?subject={Escape(Localization.Get("Help|Subject"))}&body={Escape($"{body}\n{report}")}");

        static string Escape(string text) => Uri.EscapeDataString(text);
    }

    private static bool IsLetter(string address) => LetterAddress().IsMatch(address);

    /// <summary>An address that has nothing in it that could add something to the letter.</summary>
    [GeneratedRegex(@"^[\w.+-]+@[\w-]+(\.[\w-]+)+\z")]
    private static partial Regex LetterAddress();
}
