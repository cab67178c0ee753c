using VL2.Gameplay.Modules.Units;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class BaseModule
{
    /// <summary>A unit has arrived: it joins its own side or attacks.</summary>
    public void Inside(Unit unit, float count, bool firstRow, bool lastRow) => throw new NotImplementedException();

    public void Catch(Player newOwner) => throw new NotImplementedException();

    /// <param name="isGameEnd">The old owner is out of the match.</param>
    public void OnCatch(Player newOwner, bool isGameEnd) => throw new NotImplementedException();

    private void CheckAttacks() => throw new NotImplementedException();

    private void UpdateFire(float deltaTime) => throw new NotImplementedException();

    /// <summary>Flames don't grow when units leave.</summary>
    private void RecalcStartAttackValue() => throw new NotImplementedException();
}
