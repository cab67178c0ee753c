using KX.Engine;
using Stage.Drawing;
using Stage.Windows;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.UI.Gameplay.Gameplay;

namespace VL2.UI.BattlePreparing.Waiting;

/// <summary>Leads into every match: seats its players, and loads it behind a picture of what will come.</summary>
public sealed partial class WaitingScreen : BattlePreparingContainer
{
    private Pictures pictures = null!;
    private Matching.Parameters parameters = null!;

    public void OnParametersPass(Pictures pictures, Matching.Parameters parameters) => (this.pictures, this.parameters) = (pictures, parameters);

    public override void OnShowEnd()
    {
        base.OnShowEnd();
        var map = DatabaseManager.GetFilteredFirst<MapHeader>(map => map.mapId == parameters.mapId)!;
        var person = new Matching.UserInfo { id = LocalProfile.UserId };
        var result = MatchMaker.Seat(map, GlobalRandom.Range(1, int.MaxValue), parameters, person);
        WindowSystem.Show<GameplayScreen>(screen => screen.OnParametersPass(pictures, MatchMaker.Create(map, result, parameters)));
        Hide();
    }
}
