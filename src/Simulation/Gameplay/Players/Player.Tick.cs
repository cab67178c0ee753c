namespace VL2.Gameplay;

public sealed partial class Player
{
    public void AdvanceTick(float deltaTime) => throw new NotImplementedException();

    public void RecalcUnitsCount() => throw new NotImplementedException();

    public void CheckHasAnyUnits() => throw new NotImplementedException();

    public void UpdatePointsCount() => throw new NotImplementedException();
}
