using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Films;
using VL2.Gameplay;
using VL2.Gameplay.Modules.Mods;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.MapEditor;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI;
using VL2.UI.Components;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>The page of a map, on which the player prepares and starts a match.</summary>
public sealed partial class MapScreen : Container
{
    private static readonly AIComplexity[] complexities = MapPointsModule.complexityTypes;

    private static readonly ConfirmationPopupSourceInfo removing = new()
    {
        header = "Map|RemoveTitle", text = "Map|RemoveText", buttonOk = "Map|RemoveYes", buttonCancel = "Common|Cancel",
    };

    private Pictures pictures = null!;
    private MapHeader map = null!;

    /// <summary>The players and settings of the match. The seats are assigned when the page opens, so that the page can show them.</summary>
    private Matching.Result match = null!;

    /// <summary>The players of the match before guests took seats.</summary>
    private Matching.PlayerConnectionInfo[] alone = [];
    private Matching.Parameters parameters = null!;
    private AIComplexity? wanted;

    /// <summary>Tasks that prepare a match on this map. Their results stay in memory as long as the page refers to them.</summary>
    private readonly List<Task> ahead = [];

    /// <param name="wanted">The initial difficulty; null for the one that is stored in <see cref="MatchOptions"/>.</param>
    public void OnParametersPass(Pictures pictures, MapHeader map, AIComplexity? wanted = null)
    {
        (this.pictures, this.map, this.wanted) = (pictures, map, wanted);
        parameters = new OfflineMatchDeck(HeroesManager.instance.chosen).ToParameters(map);
        match = LocalPlayerSeat.Take(map, GlobalRandom.Range(1, int.MaxValue), parameters, new() { id = LocalPlayerIds.UserId },
            EditorLauncher.IsOwn(map) ? LocalPlayerSeat.FindFirst(map) : null); // authors always play their own maps from the first seat
        alone = match.connectedPlayers;
    }

    private AIComplexity chosenComplexity => complexities[complexity.currentIndex];

    /// <summary>Whether there are computer players, whose strength the player can choose.</summary>
    private bool hasComputers => Array.Exists(match.connectedPlayers, player => player.isBot);

    public override bool IsControlledBy(Pad pad) => Get<LocalPlayersComponent>()!.IsControlledBy(pad);

    public override WindowObject? GetNavigationDefault() => play;

    public override void OnInit()
    {
        base.OnInit();
        Get<PageComponent>()!.title.SetText(map.GetTitle());
        share.SetThing(ChatCommand.Map, map.mapId);
        share.active = map.pack == null; // for other players, the id of a map that didn't come with the game means another map, or none
        Get<RulesComponent>()!.SetMap(map, match.winMode, SetRules);
        descriptionText.SetText(map.error == null ? map.GetDescription() : MapProblem.Describe(map));
        teams.active = MatchOptions.OffersTeams(map);
        teams.SetCallback(SetTeams);
        Get<LocalPlayersComponent>()!.Changed += Seat;
        Seat();
        complexity.SetCallback(_ => Get<MapMedalsComponent>()!.SetMap(map, chosenComplexity));
        complexity.Select(Array.IndexOf(complexities, wanted ?? MatchOptions.complexity));
        play.SetCallback(Play);
        play.SetEnabledState(map.error == null);
        options.SetCallback(() =>
            WindowSystem.Show<MatchOptionsScreen>(screen =>
                screen.OnParametersPass(map, MatchOptions.GetRules(map), MatchOptions.Read(map), SetOptions)));
        OfferChanges();
        ShowMap();
    }

    /// <summary>Sets up the buttons that change, copy or delete the map, or copy the path of its file.</summary>
    private void OfferChanges()
    {
        change.SetCallback(() =>
        {
            HideAtOnce();
            EditorLauncher.Change(pictures, map);
        });
        copy.SetCallback(() =>
        {
            HideAtOnce();
            EditorLauncher.Repeat(pictures, map);
        });
        file.SetText("Map|File", Path.GetFileName(OwnMaps.FileOf(map)));
        file.SetCallback(() =>
        {
            Clipboard.text = OwnMaps.FileOf(map);
            WindowSystem.Show<HintScreen>(hint => hint.OnParametersPass("Map|FileCopied"));
        });
        remove.SetCallback(() => WindowSystem.Show<ConfirmationPopupScreen>(popup => popup.OnParametersPass(removing, () =>
        {
            if (MapFolderAccess.TryRemove(() => DatabaseManager.instance.ownMaps.Delete(map))) Hide();
        })));
    }

    /// <summary>Prepares the battlefield while somebody reads the page.</summary>
    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (!Frame.IsRealTime || map.error != null) return;
        ahead.Add(LandPreloader.Prepare(pictures, map, match.specialParameters!.Value));
        ahead.Add(MatchFactory.LoadAhead(map));
    }

    private void SetOptions(BattleStartParameters options)
    {
        MatchOptions.Save(map, options);
        ApplyOptions();
        ShowMap();
    }

    private void ApplyOptions()
    {
        MatchOptions.Apply(map, match);
        Get<RulesComponent>()!.ShowSpecialRules(map, match.specialParameters!.Value);
    }

    /// <summary>Changes the win mode, which the map's picture also shows.</summary>
    private void SetRules(ModType rules)
    {
        match.winMode = rules;
        ShowMap();
    }

    /// <summary>Changes the teams: 0 for none, 1 for teams, and 2 for teams in which the two players at this machine are opponents.</summary>
    private void SetTeams(int choice)
    {
        MatchOptions.inTeams = choice > 0;
        if (LocalPlayers.guests.Count == 1 && choice > 0) MatchOptions.areFriendsApart = choice == 2;
        Seat();
        ShowMap(); // the sides may have changed their colours
    }

    public override void OnWindowActive()
    {
        base.OnWindowActive();
        if (LocalPlayers.guests.Count > 0) SeatFriends();
    }

    /// <summary>Assigns the seats again, since the players at this machine may have chosen other heroes.</summary>
    private void SeatFriends()
    {
        var deck = new OfflineMatchDeck(HeroesManager.instance.chosen);
        parameters = deck.ToParameters(map);
        Array.Find(alone, player => !player.isBot)!.user.hero = deck.ToChoice();
        Seat();
    }

    private void Seat()
    {
        ApplyOptions();
        GuestSeats.Assign(map, match, alone);
        difficulty.active = hasComputers;
        ShowTeams();
        var contenders = Contender.FindAll(map, match);
        Get<ListComponent>()!
            .Fill<SeatComponent>(contenders.Length, (seat, index) => seat.SetSeat(contenders[index], FindLeaveAction(contenders[index])));
    }

    private void ShowTeams()
    {
        string[] names = LocalPlayers.guests.Count == 1 ? ["Map|ForThemselves", "Map|FriendsTogether", "Map|FriendsApart"]
            : ["Map|ForThemselves", "Map|InTeams"];
        teams.SetItems(() => [.. names.Select(name => Localization.Get(name))]);
        teams.SetWithoutNotify(!MatchOptions.inTeams ? 0 : names.Length > 2 && MatchOptions.areFriendsApart ? 2 : 1);
    }

    private Action? FindLeaveAction(Contender contender) => LocalPlayers.FindGuest(contender.player.user.id) is not { } guest ? null : () =>
    {
        LocalPlayers.Leave(guest);
        Seat();
    };

    private void ShowMap() => Get<MapPictureComponent>()!.SetMap(pictures, map, match.winMode, match.specialParameters!.Value, atOnce: true);

    /// <summary>Begins the match. If several people play at this machine, they choose their heroes first.</summary>
    private void Play()
    {
        var choosers = Chooser.FindAll(map, match);
        if (choosers.Length == 1) Begin();
        else WindowSystem.Show<HeroSelectionScreen>(screen => screen.OnParametersPass(choosers), _ =>
        {
            SeatFriends();
            Begin();
        });
    }

    /// <summary>Starts the match. The page stays open behind the loading screen until the match begins, in case the player cancels.</summary>
    private void Begin()
    {
        if (hasComputers) MatchOptions.complexity = chosenComplexity;
        parameters.aiComplexity = hasComputers ? chosenComplexity : AIComplexity.Easy; // neutral buildings depend on the difficulty, too
        FilmPlayer.ShowNew(pictures, map.movieOnStart, () =>
            WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, parameters, match), _ =>
            {
                HideAtOnce();
                WindowSystem.Find<HeroSelectionScreen>()?.HideAtOnce();
            }));
    }
}
