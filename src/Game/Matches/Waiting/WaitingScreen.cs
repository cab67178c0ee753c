using KX;
using KX.Engine;
using Stage.Drawing;
using Stage.Input;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Gameplay.Scripts;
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
    /// <summary>Seconds until everybody has found their place.</summary>
    private const float GreetingTime = 0.5f;

    /// <summary>Seconds to look at everybody and to read the tip. Who watches a match again knows them.</summary>
    private float lookTime => script == null ? 3 : 1;

    private Pictures pictures = null!;
    private Matching.Parameters parameters = null!;
    private Matching.Result match = null!;
    private MapHeader map = null!;
    private MatchScript? script;
    private GameplayComponent? gameplay;
    private ProgressComponent progress = null!;
    private float waited;

    /// <summary>Otherwise the player has gone back, or the match is there.</summary>
    private bool isWaiting => state == WindowState.Shown && activeState == ActiveState.Active;

    /// <param name="match">Who sits where.</param>
    public void OnParametersPass(Pictures pictures, Matching.Parameters parameters, Matching.Result match)
    {
        (this.pictures, this.parameters, this.match) = (pictures, parameters, match);
        map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == match.mapId)!;
    }

    /// <param name="script">A match that was played before.</param>
    public void OnParametersPass(Pictures pictures, MatchScript script)
    {
        this.script = script;
        OnParametersPass(pictures, script.matchingParameters, script.matchingResult);
        MatchesManager.instance.SeeFromSeat(map, match);
    }

    public override void OnInit()
    {
        base.OnInit();
        Get<TextComponent>(Tag.Tag1)!.SetText(map.GetTitle());
        var contenders = Contender.FindAll(map, match);
        Get<ListComponent>()!.Fill<OpponentComponent>(contenders.Length, (side, index) => side.SetSeat(contenders[index]));
        var tip = DatabaseManager.GetFilteredFirst<TipsInfo>()?.GetTip(map, MatchesManager.instance.victories);
        Get<TextComponent>(Tag.Tag2)!.SetText(tip?.text ?? default);
        progress = Get<ProgressComponent>()!;
    }

    /// <summary>Who has seen enough presses anywhere, or Enter.</summary>
    public override bool OnPointerDown(PointerEvent press)
    {
        StartMatch();
        return true;
    }

    public override bool OnKey(Key key, bool repeated)
    {
        if (key != Key.Enter || repeated) return false;
        StartMatch();
        return true;
    }

    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        gameplay?.units.ReadAhead();
        if (!isWaiting) return;
        waited += elapsed;
        progress.SetValue(waited / lookTime);
        if (waited >= lookTime) StartMatch();
        else if (waited >= GreetingTime) Prepare(); // that takes a moment, which nobody sees while all stand still
    }

    /// <returns>Whether the match is there. If it can't be, the player returns to where they came from.</returns>
    private bool Prepare()
    {
        try
        {
            gameplay ??= script == null ? new(pictures, MatchMaker.Create(map, match, parameters)) : Replay.Open(pictures, script);
            return true;
        }
        catch (Exception error)
        {
            Log.Error($"No match can begin on {map.name}: {error.Message}", error);
            Hide();
            WindowSystem.Show<InfoScreen>(box => box.OnParametersPass(true, MessageType.Error, "Map|Failed"));
            return false;
        }
    }

    private void StartMatch()
    {
        if (!isWaiting || !Prepare()) return;
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(gameplay!));
        Coroutines.RunWaitSeconds(() => HideAtOnce(), Theme.showTime); // the match emerges from it
        End();
    }
}
