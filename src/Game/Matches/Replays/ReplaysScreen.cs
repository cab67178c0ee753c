using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Gameplay.Summary;
using VL2.Heroes;
using VL2.Online;
using VL2.Profiles;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches.Replays;

/// <summary>Past matches to watch again: those of one player, and the best of the week. Other matches can be found by their id.</summary>
public sealed partial class ReplaysScreen : Container
{
    private readonly ReplayList best = new(ServerReplayStorage.LoadBest, isRanked: true);
    private HeroFilter filter;
    private Pictures pictures = null!;
    private ReplayList own = null!;

    /// <summary>The first tick to show of the replay that is being loaded.</summary>
    private long from;

    /// <summary>The id of the player whose view the replay shows first, or 0.</summary>
    private long friend;

    /// <summary>The player whose matches are shown; null for the players at this machine.</summary>
    private (long userId, string name)? other;
    private Task<ReplayData?>? loadingMatch;
    private InputFieldComponent field = null!;
    private ButtonComponent search = null!;

    private ReplayList shown => choice.currentIndex == 1 ? best : own;

    /// <summary>Shows a player's last matches.</summary>
    public static void Open(Pictures pictures, long userId, string name = "")
    {
        if (LocalPlayerIds.IsLocal(userId))
            WindowSystem.Show<ReplaysScreen>(screen =>
                screen.OnParametersPass(pictures, ReplaysManager.instance.LoadHeaders(), ServerReplayStorage.LoadHeaders(userId)));
        else WindowSystem.Show<ReplaysScreen>(screen => screen.OnParametersPass(pictures, userId, name));
    }

    /// <summary>Finds a match by its id and opens its replay. The window behind the replay lists the player's own matches.</summary>
    /// <param name="from">The tick at which the replay starts.</param>
    /// <param name="friend">The id of the player who shared the match.</param>
    public static void Find(Pictures pictures, long matchId, long from = 0, long friend = 0)
    {
        Open(pictures, LocalPlayerIds.UserId);
        if (WindowSystem.Current is not ReplaysScreen screen) return;
        screen.field.text = $"{matchId}";
        screen.Search(from, friend);
    }

    /// <param name="sources">
    /// Lists of matches, each shown as soon as it is loaded. A cancelled task means that the server's matches couldn't be loaded.
    /// </param>
    public void OnParametersPass(Pictures pictures, params Task<PlayedMatch[]>[] sources)
    {
        this.pictures = pictures;
        own = new(() => ServerReplayStorage.LoadHeaders(LocalPlayerIds.UserId));
        own.Add(sources);
    }

    public void OnParametersPass(Pictures pictures, long userId, string name)
    {
        this.pictures = pictures;
        other = (userId, name);
        own = new(() => ServerReplayStorage.LoadHeaders(userId));
        own.LoadFromServer();
    }

    public override WindowObject? GetNavigationDefault() => Get<ReplaysItemComponent>();

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        field = Get<InputFieldComponent>()!;
        field.Changed += text =>
        {
            if (ShareLink.Read(text) is { isForOtherServer: true }) HomeScreen.current?.Follow(text);
            else if (ShareLink.ParseMatchId(text) is var number && number != text) field.text = number;
        };
        field.Submitted += Search;
        search.SetCallback(Search);
        tryAgain.SetCallback(() =>
        {
            shown.LoadFromServer();
            Refresh();
        });
        heroes.SetCallback(() => WindowSystem.Show<HeroFilterScreen>(screen => screen.OnParametersPass(filter, Filter)));
        choice.SetItems(() => [other is var (_, name) ? name : Localization.Get("Replay|Yours"), Localization.Get("Replay|Best")]);
        choice.SetWithoutNotify(0);
        choice.SetCallback(_ => Choose());
        Refresh();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (shown.Update()) Refresh();
        if (loadingMatch is not { IsCompleted: true } loaded) return;
        loadingMatch = null;
        if (loaded.IsCanceled) ShowHint("Errors|TIMEOUT");
        else if (loaded.GetAwaiter().GetResult() is { } script)
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, script, from, friend));
        else WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Error, "Replay|Broken"));
    }

    private void Choose()
    {
        if (shown == best && best.isEmpty) best.LoadFromServer();
        Refresh();
    }

    private void Filter(HeroFilter filter)
    {
        this.filter = filter;
        heroes.SetIcon(filter.picture);
        Refresh();
    }

    private void Refresh()
    {
        var (list, matches) = (shown, Array.FindAll(shown.matches, IsAllowed));
        missing.active = list.hasFailed;
        nothing.active = list.isEmpty || (matches.Length == 0 && list.matches.Length > 0);
        if (!list.isEmpty) nothing.SetText("Replay|NoneWithHero");
        else if (list == best) nothing.SetText("Replay|NoBest");
        else nothing.SetText(other == null ? "Replay|None" : "Replay|NoneOfOther");
        Get<ListViewComponent>()!.SetItems<ReplaysItemComponent>(matches.Length, (item, row) =>
        {
            item.SetMatch(pictures, matches[row], FindWatched(matches[row]));
            item.SetCallback(() => Watch(matches[row]));
        });
    }

    /// <summary>Whether the filter allows the hero of a player from whose view the match is described.</summary>
    private bool IsAllowed(PlayedMatch match)
    {
        var watched = FindWatched(match);
        return Array.Exists(match.players, player => player.isKnown && (watched == null ? player.isLocal : player == watched)
            && filter.Allows(player.FindHero()));
    }

    /// <summary>
    /// Returns the player from whose view the list describes a match; null for the players at this machine. In the list of the best matches, it is
    /// the winner.
    /// </summary>
    private PlayedMatch.Player? FindWatched(PlayedMatch match)
        => shown == best ? Array.Find(match.players, player => player.win)
            : other is var (userId, _) ? Array.Find(match.players, player => player.userId == userId) : null;

    private void Search() => Search(from: 0, friend: 0);

    private void Search(long from, long friend)
    {
        if (!search.interactable || !long.TryParse(field.text, out var matchId)) return;
        search.SetDisabled();
        ServerReplayStorage.Find(matchId, (match, error) =>
        {
            if (!isOnScreen) return;
            search.SetEnabled();
            if (match == null) ShowHint(error?.GetLocalizationKey() ?? "Errors|NOT_FOUND");
            else if (!ReplaysManager.IsValid(match)) ShowHint("Replay|OtherRules");
            else Watch(match, from, friend);
        });
    }

    private void Watch(PlayedMatch match, long from = 0, long friend = 0)
    {
        if (loadingMatch != null) return;
        this.from = from;
        this.friend = friend != 0 ? friend : FindWatched(match)?.userId ?? 0;
        loadingMatch = ReplaysManager.instance.LoadReplay(match);
    }

    private static void ShowHint(LocalizationKey text) => WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass(text));
}
