using VL2.Gameplay.Modules.Gameplay;
using static VL2.Database.RaceInfo;

namespace VL2.DeveloperConsole.Topics;

/// <summary>
/// Brings an offline match into a certain state for testing. All changes are commands of the match, so that its recording remains valid.
/// </summary>
[Topic("set")]
internal sealed class MatchCheatsTopic
{
    [Command("How many soldiers are in a building. \"tags switch\" shows the numbers of buildings")]
    public void Units(int building, int count)
    {
        var found = Find(building);
        found.AddUnitsRemote(int.Max(0, count) - found.garrison.value);
    }

    [Command("How far a building is built")]
    public void Level(int building, int level) => Find(building).SetLevelRemote(level);

    [Command("Whose a building is, such as Player2")]
    public void Owner(int building, PlayerColor player)
        => Find(building).SetOwnerRemote(
            CurrentMatch.GetChangeable().players.GetByColor(player) ?? throw new FormatException($"{player} isn't here"));

    [Command("The energy of the player's hero")]
    public void Energy(int value) => CurrentMatch.GetChangeable().players.localPlayers[0].SetEnergyLevel(value);

    [Command("The stars of the player's army")]
    public void Morale(float stars) => CurrentMatch.GetChangeable().players.localPlayers[0].SetMoraleLevelRemote(stars);

    private static PointInfo Find(int building)
        => CurrentMatch.GetChangeable().gameplay.GetPointInfo(building) ?? throw new FormatException($"There is no building {building}");
}
