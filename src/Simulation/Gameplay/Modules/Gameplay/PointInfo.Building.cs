using KX;
using VL2.Database.Map;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class PointInfo
{
    public PointInfo(Battle battle, int index, MapPointsModule.PointInfo record, bool isOutmap) : base(battle)
        => throw new NotImplementedException();

    /// <summary>The units inside.</summary>
    public float GetValue() => baseModule.value;

    public void SetOwner(Player player) => throw new NotImplementedException();

    public bool HasAllowFlag(AllowType flags) => (values.allowFlags & flags) != 0;

    public void AdvanceTick(float deltaTime) => throw new NotImplementedException();

    public void LateInit() => throw new NotImplementedException();

    public Player.MoraleChangeSourceType GetMoraleChangeSourceType() => Player.MoraleChangeSourceType.Point;

    public Vector2 GetMoraleChangeSourcePosition() => position + new Vector2(0, 170);
}
