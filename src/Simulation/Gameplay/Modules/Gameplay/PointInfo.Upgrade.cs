using VL2.Database;

namespace VL2.Gameplay.Modules.Gameplay;

public sealed partial class PointInfo
{
    /// <summary>Orders what <see cref="BaseModule.UpgradeTo"/> does.</summary>
    public void Upgrade(BuildingInfo buildingInfo, Player newOwner, float time, int unitsCost)
        => RPC(nameof(Upgrade_RPC), (byte)buildingInfo.parameters!.type, buildingInfo.parameters.level, newOwner.index, time, unitsCost);

    internal void Upgrade_RPC(byte type, int level, int newOwnerIndex)
    {
        if (battle.players.GetByIndex(newOwnerIndex) is not { } newOwner) return;
        if (newOwner != owner && !(battle.players.InAlliance(newOwner, owner) && IsGift((Type)type, level))) return;
        baseModule.UpgradeTo(newOwner.GetBuildingInfo((Type)type, level), newOwner);
    }

    /// <summary>Allies get nothing better than this, or the price of a gift would be the cheapest way to the best building.</summary>
    private static bool IsGift(Type type, int level) => type == Type.House && level == 1;
}
