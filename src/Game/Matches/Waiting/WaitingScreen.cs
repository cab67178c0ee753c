using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
using VL2.Heroes;
using VL2.Managers;
using VL2.Managers.Multiplayer;
using VL2.Matches.Replays;
using VL2.UI;
using VL2.UI.Popups;

namespace VL2.Matches;

/// <summary>
/// Leads into a match: shows who meets where, with some advice. Whoever shows it hears when the match is there.
/// </summary>
public sealed partial class WaitingScreen : Container
{
    private Pictures pictures = null!;
    private Matching.Parameters parameters = null!;
    private MatchPreparation preparation = null!;
    private GameplayComponent? gameplay;
    private bool isSearching;

    private MapHeader? map => DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == preparation.result?.mapId);

    /// <summary>Looks for others, to play with the hero whom the player has chosen.</summary>
    public static void Search(Pictures pictures) => WindowSystem.Show<WaitingScreen>(screen => screen.OnParametersPass(pictures, new Matching.Parameters
    {
        real = true,
        heroClientId = HeroesManager.instance.chosen.clientId,
        exact = RulesMark.Current,
    }));

    /// <summary>Looks for others on the match server.</summary>
    public void OnParametersPass(Pictures pictures, Matching.Parameters parameters)
    {
        (this.pictures, this.parameters, isSearching) = (pictures, parameters, true);
        preparation = new(MatchServers.Connect(), parameters,
            (match, link) => Show(new(pictures, MatchMaker.Create(map!, match, match.CreateParameters()), link)));
    }

    /// <param name="match">Who sits where.</param>
    public void OnParametersPass(Pictures pictures, Matching.Parameters parameters, Matching.Result match)
        => Prepare(pictures, parameters, match, () => new(pictures, MatchMaker.Create(map!, match, parameters)));

    /// <param name="script">A match that was played before.</param>
    public void OnParametersPass(Pictures pictures, MatchScript script)
    {
        script.matchingParameters.withoutGameplayTimeout = true;
        Prepare(pictures, script.matchingParameters, script.matchingResult, () => Replay.Open(pictures, script));
        MatchesManager.instance.SeeFromSeat(map!, script.matchingResult);
    }

    public override void OnInit()
    {
        base.OnInit();
        preparation.Changed += OnChanged;
        Get<ProgressComponent>()!.active = isSearching;
        ShowMatch();
    }

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        if (isSearching) MatchServers.Find(parameters, preparation.Search, Refuse);
    }

    public override void OnHideBegin()
    {
        base.OnHideBegin();
        preparation.Leave();
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (state != WindowState.Shown) return;
        try
        {
            preparation.Update(elapsed);
        }
        catch (Exception error)
        {
            Log.Error($"No match can begin on {map?.name}: {error.Message}", error);
            Hide();
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Error, "Map|Failed"));
        }
    }

    private void Prepare(Pictures pictures, Matching.Parameters parameters, Matching.Result match, Func<GameplayComponent> load)
    {
        (this.pictures, this.parameters) = (pictures, parameters);
        preparation = new(match, parameters, () => Show(load()));
    }

    private Battle Show(GameplayComponent gameplay)
    {
        this.gameplay = gameplay;
        return gameplay.battle;
    }

    private void OnChanged(MatchPreparation.State state)
    {
        if (state == MatchPreparation.State.Found) ShowMatch();
        else if (state == MatchPreparation.State.Started) StartMatch();
        else if (state == MatchPreparation.State.Left) Hide();
    }

    private void ShowMatch()
    {
        Get<TextComponent>(Tag.Tag1)!.SetText(map?.GetTitle() ?? "Match|Searching");
        if (map != null) Get<LandComponent>()!.SetMap(map);
        var contenders = map == null ? [] : Contender.FindAll(map, preparation.result!);
        Get<ListComponent>()!.Fill<OpponentComponent>(contenders.Length, (side, index) => side.SetSeat(contenders[index]));
        var tips = DatabaseManager.GetFilteredFirst<TipsInfo>();
        var wins = MatchesManager.instance.victories;
        Get<TextComponent>(Tag.Tag2)!.SetText((map == null ? tips?.GetTip(0, wins) : tips?.GetTip(map, wins))?.text ?? default);
    }

    private void StartMatch()
    {
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay!));
        Coroutines.RunWaitSeconds(() => HideAtOnce(), Theme.showTime); // the match emerges from it
        End();
    }

    private void Refuse(ServerApi.Error error)
    {
        Hide();
        GameManager.RaiseError(error);
    }
}
