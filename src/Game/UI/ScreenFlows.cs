/*
 * Keeps a fixed table of links between screens and hands it to FlowTable when Register is called.
 * Each entry has a direction, from source to target, and pairs the two screen names with one
 * number each. Nothing here checks the names or numbers against the screens, so a renamed screen
 * has to be changed in this table by hand.
 */
using Stage.Windows.Flows;

namespace VL2.UI;

/// <summary>
/// The ways between screens that have a method of their own, and the functions that screens call. The numbers name both
/// ends in the graph of all screens. A function is called by its first screen, with a number for each of its callers.
/// </summary>
internal static class ScreenFlows
{
    /// <summary>
    /// A name alone doesn't identify an end: InfoScreen is a target with four different numbers,
    /// one for each screen that leads to it. A way back needs its own entry with both ends
    /// exchanged, as between CampaignMapScreen and CampaignEpisodeSelectionScreen. The numbers need
    /// uint, because some, such as 4293448649, are larger than an int can hold.
    /// </summary>
    private static readonly (string source, string target, uint from, uint to)[] ways =
    [
        ("RateUsScreen", "StoreScreen", 395217991, 1123138261),
        ("RateUsScreen", "EmailUsScreen", 395217991, 806234083),
        ("RateUsScreen", "ResultScreen", 395217991, 2489546791),
        ("StoreScreen", "ResultScreen", 1123138261, 2489546791),
        ("EmailUsScreen", "ResultScreen", 806234083, 2489546791),
        ("MainLoaderScreen", "LoginScreen", 3219769540, 4293448649),
        ("MainLoaderScreen", "ConsoleScreen", 3219769540, 3850479780),
        ("MainLoaderScreen", "EmptyScreenSecondDisplayScreen", 3219769540, 3028870066),
        ("MainLoaderScreen", "InfoScreen", 3219769540, 3826717044),
        ("LoginScreen", "GuestLoginScreen", 4293448649, 3184801955),
        ("LoginScreen", "UsernameScreen", 4293448649, 3775132547),
        ("LoginScreen", "NotificationsReceiverScreen", 4293448649, 2113761915),
        ("LoginScreen", "InfoPopupScreen", 4293448649, 3033692194),
        ("LoginScreen", "InfoScreen", 4293448649, 1834049258),
        ("LoginScreen", "InputFieldScreen", 4293448649, 4287472330),
        ("NotificationsReceiverScreen", "NotificationsPopupScreen", 2113761915, 2538875637),
        ("NotificationsPopupScreen", "LoaderScreen", 2538875637, 2439781597),
        ("NotificationsPopupScreen", "InfoScreen", 2538875637, 365644350),
        ("WaitingScreen", "GameplayScreen", 899512294, 1770129276),
        ("WaitingScreen", "InfoScreen", 899512294, 3674116562),
        ("GameplayScreen", "HUDScreen", 1770129276, 176745492),
        ("GameplayScreen", "EditorHUDScreen", 1770129276, 1576685764),
        ("GameplayScreen", "OnDisconnectScreen", 1770129276, 2677044209),
        ("GameplayScreen", "CampaignEndScreen", 1770129276, 2134580633),
        ("HUDScreen", "PopupMenuScreen", 176745492, 3766970003),
        ("CampaignEndScreen", "RateUsScreen", 2379819600, 2359789056),
        ("EndMatchScreen", "RateUsScreen", 113119236, 1340562903),
        ("VictoryScreen", "RateUsScreen", 1203662774, 2032434292),
        ("CampaignScreen", "CampaignMapInfoScreen", 2901242728, 649673654),
        ("CraftScreen", "TrainingScreen", 1146398964, 3606513930),
        ("CampaignVideoScreen", "CampaignEpisodeSelectionScreen", 2529036592, 921792172),
        ("CampaignMapScreen", "CampaignEpisodeSelectionScreen", 2187091856, 921792172),
        ("CampaignMapScreen", "CampaignMapInfoScreen", 2187091856, 4174342480),
        ("CampaignEpisodeSelectionScreen", "CampaignMapScreen", 921792172, 2187091856),
        ("CampaignEpisodeSelectionScreen", "CampaignVideoScreen", 921792172, 2529036592),
    ];

    public static void Register()
    {
        // Adds the entries in the order of the table. No earlier call is remembered, so a second
        // one would pass them all again.
        foreach (var (source, target, from, to) in ways) FlowTable.Add(source, target, from, to);
    }
}
