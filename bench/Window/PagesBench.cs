/*
 * Run starts one game and goes twice through the menu pages and windows, so that the second pass
 * shows what remains once things have been loaded. Measure takes the numbers: it runs an action,
 * passes frames, and prints the longest frame and the bytes allocated. Open wraps it for windows
 * and can nest, so an inner window is measured and hidden while its parent is still open. All
 * steps share the one game.
 */
using System.Diagnostics;
using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Accounts;
using VL2.Campaign;
using VL2.Chat;
using VL2.Heroes;
using VL2.Matches;
using VL2.Matches.Replays;
using VL2.Menu;
using VL2.News;
using VL2.People;
using VL2.ServerApi;
using VL2.Trophies;

namespace Bench;

/// <summary>Measures the longest frame while a page of the main menu or a window opens, and how much garbage this leaves.</summary>
internal static class PagesBench
{
    /// <summary>
    /// Aim is in milliseconds. PassFrame keeps to 60 frames a second, so 90 frames watch at least
    /// 1.5 seconds.
    /// </summary>
    private const int Frames = 90, Aim = 100;

    /// <summary>How many megabytes of garbage are allowed when a window or page opens, and when the same page opens again.</summary>
    private const int MaxGarbage = 35, MostAgain = 2;

    public static void Run(string windowSize = WindowSize.Usual)
    {
        using var game = new WindowedGame(windowSize);
        // The cast holds because the constructor of WindowedGame returns only after the main
        // screen was shown.
        var home = (MainScreen)WindowedGame.top!;
        var menu = home.menu;
        // skips the films of campaigns, which would cover the windows
        foreach (var campaign in CampaignManager.GetCampaignMapInfoGroups()) new CampaignFilms(home.pictures, campaign).SkipAll();
        for (var i = 0; i < 60; i++)
            ChatManager.instance.Send(ChatRoomName.Common, $"{i}: the goose has eaten the lettuce, and then the sign that says whose lettuce it is.");
        ResultTable.PrintHead();
        foreach (var time in new[] { "first", "again" })
        {
            // Only pages get the limit of 2 MB in the second pass. Windows keep 35 MB in both,
            // since Open passes no limit.
            foreach (var page in MenuPage.all.Reverse())
                Measure($"{page.icon} {time}", () => menu.Select(page.tabIndex), time == "first" ? MaxGarbage : MostAgain);
            MeasureWindow<SelectBattleRegimeScreen>(window => window.OnParametersPass(default, _ => { }));
            MeasureWindow<CustomizationScreen>(null);
            MeasureWindow<AvatarsShopScreen>(null);
            MeasureWindow<ThingsScreen>(null);
            MeasureWindow<FriendsScreen>(null);
            MeasureWindow<NewsScreen>(null);
            MeasureWindow<ChatScreen>(null);
            Open<ProfilePopupScreen>(() => home.Get<ProfileButtonComponent>()!.OnClick(),
                profile => Open<ReplaysScreen>(() => Press(profile, "icon/replay")));
            Open<CampaignScreen>(() => menu.FindAllInChildren<CampaignButtonComponent>().First().OnClick(),
                land => Open<CampaignEpisodeSelectionScreen>(() => Press(land, "icon/map")));
            Open<ChooseDeckScreen>(() => menu.FindAllInChildren<DeckButtonComponent>().First().OnClick(),
                page => Measure($"another card {time}", () => page.Get<ChooseDeckComponent>()!.ChooseSlot(Deck.TalentSlot)));

            static void Press(LayoutWindow window, PictureId icon)
                => window.FindInChildren<ButtonComponent>(button => button.icon.picture == icon)!.OnClick();

            void MeasureWindow<T>(Action<T>? pass) where T : LayoutWindow, new() => Open<T>(() => WindowSystem.Show(pass));

            void Open<T>(Action press, Action<T>? goOn = null) where T : LayoutWindow
            {
                Measure($"{typeof(T).Name} {time}", press);
                // Measure has passed 91 frames since the press, so a window that opens some frames
                // later is found too.
                var window = WindowSystem.Find<T>()!;
                goOn?.Invoke(window);
                window.Hide();
                game.Rest(1);
            }
        }

        void Measure(string what, Action press, int maxGarbage = MaxGarbage)
        {
            game.Rest(0.5f);
            var start = Stopwatch.GetTimestamp();
            // This counter only grows, even when the collector runs, so the difference also
            // includes objects still in use.
            var garbage = GC.GetTotalAllocatedBytes(precise: true);
            press();
            // The press runs outside a frame but delays the next one, so both count as one: 40 ms
            // and 70 ms give 110, above Aim.
            var worst = Stopwatch.GetElapsedTime(start).TotalMilliseconds + game.PassFrame();
            for (var i = 0; i < Frames; i++) worst = double.Max(worst, game.PassFrame());
            ResultTable.Print(what, double.Round(worst), Aim, "ms");
            ResultTable.Print("  garbage", double.Round((GC.GetTotalAllocatedBytes(precise: true) - garbage) / 1e6, 1), maxGarbage, "MB");
        }
    }
}
