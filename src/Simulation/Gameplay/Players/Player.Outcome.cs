using VL2.Gameplay.Modules.Gameplay;

namespace VL2.Gameplay;

/// <summary>The end of a match for one player. The rules of winning decide it.</summary>
public sealed partial class Player
{
    public void Defeat(Battle.Results.DefeatStatus reason) => throw new NotImplementedException();

    public void Draw() => throw new NotImplementedException();

    public void Victory(bool instant, bool victoryResponse) => throw new NotImplementedException();

    /// <summary>The player has taken a building, or lost one.</summary>
    public void OnAfterPointCaught(Player oldOwner, PointInfo point, bool isGameEnd) => throw new NotImplementedException();
}
