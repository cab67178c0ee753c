using KX.Engine;
using Stage.Windows;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.People;

/// <summary>The player's friends: those who are there come first, with what there is to do together. Others are found here by their names.</summary>
public sealed partial class FriendsScreen : Container
{
    /// <summary>Seconds after the last letter of a name before others are looked for. Nobody needs an answer for each letter.</summary>
    private const double Pause = 0.4;

    /// <summary>Seconds without an answer until the page says that the server still looks.</summary>
    private const double Patience = 1;

    private double? nextSearch;

    /// <summary>When the page says that the server still looks. Mostly the answer has come by then.</summary>
    private double? endOfPatience;
    private UserProfile[]? found;
    private bool hasChanged;

    public override void OnInit()
    {
        base.OnInit();
        village.SetOwner();
        invite.SetCallback(() => WindowSystem.Show<InviteFriendsScreen>());
        search.Changed += _ => nextSearch = Frame.RealTime + Pause;
        search.Submitted += () => nextSearch = Frame.RealTime;
        FriendsManager.onChanged += OnChanged;
        Refresh();
        FriendsManager.Refresh();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (hasChanged) Refresh();
        if (Frame.RealTime >= endOfPatience) TellOfSearch();
        if (Frame.RealTime < nextSearch || nextSearch == null) return;
        nextSearch = null;
        Search(search.text.Trim());
    }

    protected override void OnDestroyed()
    {
        FriendsManager.onChanged -= OnChanged;
        base.OnDestroyed();
    }

    /// <summary>Notes that friends have changed. Many changes can come at once, so the page follows them together.</summary>
    private void OnChanged() => hasChanged = true;

    private void Search(string name)
    {
        endOfPatience = name == "" ? null : Frame.RealTime + Patience;
        if (name == "") Show(null);
        else FriendsManager.Search(name, (people, error) =>
        {
            if (IsDestroyed || search.text.Trim() != name) return;
            endOfPatience = null;
            nobody.SetText(error?.GetLocalizationKey() ?? "Friends|Nobody");
            Show(people);
        });
    }

    private void TellOfSearch()
    {
        endOfPatience = null;
        nobody.SetText("Common|Asking");
        Show([]);
    }

    private void Show(UserProfile[]? found)
    {
        this.found = found;
        Refresh();
    }

    /// <summary>
    /// Shows everybody anew. Whoever was found by their name stays there, whatever they do, and of friends among them the newest state is shown.
    /// </summary>
    private void Refresh()
    {
        hasChanged = false;
        UserProfile[] all = found != null ? Array.ConvertAll(found, person => FriendsManager.Find(person.serverUserId) ?? person)
            : [.. FriendsManager.GetList(), .. FriendsManager.GetBots()];
        var here = all.Where(person => found != null || IsHere(person)).OrderBy(GetRank).ThenByDescending(person => person.leagueRating).ToArray();
        var others = all.Except(here).OrderByDescending(person => person.leagueRating).ToArray();
        nobody.parent!.active = found is { Length: 0 };
        away.active = others.Length > 0;
        present.Fill<FriendComponent>(here.Length, (part, index) => part.SetInfo(here[index], isFirst: index == 0));
        absent.Fill<AbsentFriendComponent>(others.Length, (part, index) => part.SetInfo(others[index]));
    }

    /// <summary>Whether somebody stands among those who are there, as do all who wait for an answer.</summary>
    private static bool IsHere(UserProfile person) => person.state != OnlineState.Offline || !person.isFriend;

    /// <summary>
    /// The place of somebody on the page. The lowest ranks stand first: those who have asked, then those who can play at once, and computer players
    /// after people. Among these the best come first. Somebody who is asked keeps their place: otherwise the next press in a hurry would begin a
    /// battle with somebody else.
    /// </summary>
    private static int GetRank(UserProfile person) => person switch
    {
        { isFriend: false, isFriendToMe: true } => 0,
        BotProfile => 5,
        { openRoom: not 0 } => 1,
        _ => person.state switch { OnlineState.Online => 2, OnlineState.Offline => 4, _ => 3 },
    };
}
